import { featherJoints, type Limbs, luminousBeast } from './beasts';
import type { Joint, Point } from './curves';
import type { Art } from './svg';

const HEIGHT = 400;

interface Sign {
  readonly light: string;
  readonly eye: Joint;
  readonly limbs: Limbs;
  /** Pattern on the animal's coat or shell. */
  readonly marks?: Limbs;
  /** Positions of all stars on the zodiac sign, from the animal's head to the end of its tail. */
  readonly stars: readonly Point[];
}

const seam = ([x, y]: Point, [toX, toY]: Point): Joint[] => [
  [x, y, 2.5],
  [toX, toY, 2.5],
];

const azureDragon: Sign = {
  light: '#8fc4f0',
  eye: [578, 98, 4],
  limbs: [
    [
      [590, 108, 24],
      [540, 112, 26],
      [492, 140, 28],
      [456, 196, 33],
      [418, 262, 34],
      [350, 308, 34],
      [282, 268, 31],
      [236, 192, 28],
      [178, 140, 23],
      [114, 154, 17],
      [70, 214, 11],
      [46, 288, 4],
    ],
    [
      [584, 104, 25],
      [622, 118, 15],
      [650, 112, 6],
    ],
    featherJoints(560, 92, 486, 34, 7),
    featherJoints(528, 58, 530, 18, 5),
    featherJoints(572, 90, 552, 24, 6),
    featherJoints(628, 128, 664, 196, 4),
    featherJoints(612, 132, 616, 204, 4),
    featherJoints(528, 128, 470, 84, 12),
    featherJoints(500, 150, 432, 124, 12),
    featherJoints(474, 184, 408, 170, 11),
    [
      [446, 240, 20],
      [504, 280, 15],
      [548, 262, 9],
      [588, 282, 3],
    ],
    [
      [246, 226, 19],
      [192, 272, 14],
      [206, 322, 9],
      [166, 348, 3],
    ],
    featherJoints(52, 270, 20, 344, 11),
    featherJoints(52, 270, 64, 360, 11),
    featherJoints(50, 262, 100, 334, 9),
  ],
  stars: [
    [600, 108],
    [490, 142],
    [436, 236],
    [350, 308],
    [262, 240],
    [186, 146],
    [88, 184],
    [46, 290],
  ],
};

/** Lines on the tortoise's shell. Each runs from a corner of the plate in the middle to the rim. */
const plates: readonly (readonly [Point, Point])[] = [
  [
    [280, 146],
    [244, 108],
  ],
  [
    [380, 146],
    [416, 108],
  ],
  [
    [424, 200],
    [500, 212],
  ],
  [
    [380, 252],
    [410, 282],
  ],
  [
    [280, 252],
    [250, 282],
  ],
  [
    [236, 200],
    [160, 212],
  ],
];

const blackTortoise: Sign = {
  light: '#a2a4f2',
  eye: [590, 154, 4],
  limbs: [
    [
      [150, 246, 14],
      [200, 216, 66],
      [266, 194, 100],
      [330, 188, 108],
      [394, 194, 100],
      [460, 216, 66],
      [510, 246, 14],
    ],
    [
      [596, 160, 24],
      [564, 170, 30],
      [528, 200, 22],
      [476, 240, 26],
    ],
    [
      [504, 350, 17],
      [480, 316, 25],
      [440, 262, 32],
    ],
    [
      [394, 372, 16],
      [394, 334, 24],
      [386, 280, 28],
    ],
    [
      [236, 372, 16],
      [250, 334, 24],
      [264, 280, 28],
    ],
    [
      [136, 348, 17],
      [164, 312, 24],
      [210, 258, 30],
    ],
    // Snake, which belongs to the Black Tortoise of Chinese astronomy
    [
      [202, 42, 13],
      [176, 44, 15],
      [140, 52, 10],
      [92, 86, 11],
      [72, 150, 12],
      [110, 206, 13],
      [176, 232, 14],
    ],
    featherJoints(212, 42, 250, 52, 3),
  ],
  marks: plates.flatMap(([corner, rim], i) => [seam(corner, rim), seam(corner, plates[(i + 1) % plates.length]![0])]),
  stars: [
    [574, 168],
    [478, 226],
    [404, 138],
    [304, 122],
    [222, 196],
    [118, 210],
    [74, 118],
    [172, 48],
  ],
};

const whiteTiger: Sign = {
  light: '#e6c2ee',
  eye: [590, 116, 4],
  limbs: [
    [
      [176, 202, 36],
      [220, 200, 48],
      [300, 202, 50],
      [390, 196, 54],
      [460, 178, 54],
      [516, 150, 46],
      [560, 128, 36],
    ],
    [
      [544, 114, 40],
      [572, 118, 47],
      [600, 128, 40],
      [620, 138, 29],
      [632, 142, 14],
    ],
    featherJoints(618, 150, 664, 138, 3),
    featherJoints(616, 156, 662, 162, 3),
    [
      [526, 58, 10],
      [534, 76, 15],
      [546, 100, 16],
    ],
    [
      [586, 58, 10],
      [582, 74, 14],
      [574, 96, 16],
    ],
    [
      [616, 330, 12],
      [580, 318, 16],
      [530, 270, 23],
      [470, 204, 40],
    ],
    [
      [452, 374, 11],
      [424, 366, 15],
      [442, 296, 21],
      [430, 216, 38],
    ],
    [
      [270, 374, 11],
      [242, 364, 15],
      [268, 296, 21],
      [230, 218, 38],
    ],
    [
      [138, 354, 11],
      [112, 336, 15],
      [154, 284, 22],
      [190, 214, 38],
    ],
    [
      [154, 38, 9],
      [120, 42, 12],
      [78, 68, 13],
      [60, 124, 13],
      [100, 180, 14],
      [172, 196, 20],
    ],
  ],
  marks: [
    featherJoints(236, 158, 220, 212, 9),
    featherJoints(286, 156, 270, 212, 9),
    featherJoints(336, 154, 320, 210, 9),
    featherJoints(386, 148, 370, 206, 9),
    featherJoints(436, 136, 420, 196, 9),
    ...[92, 104, 116].map((y) => featherJoints(548, y - 6, 570, y - 8, 3)),
  ],
  stars: [
    [568, 132],
    [468, 180],
    [372, 216],
    [276, 188],
    [184, 212],
    [88, 172],
    [68, 76],
    [162, 40],
  ],
};

const signs = [azureDragon, blackTortoise, whiteTiger] as const;
const signOf = (number: number): Sign => signs[(number - 1) % signs.length] ?? azureDragon;

/** Zodiac sign, drawn as a glowing animal, 680 x 400. */
export function zodiacBeast(number: number): Art {
  const { limbs, light, eye, marks } = signOf(number);
  return luminousBeast(HEIGHT, limbs, light, eye, marks);
}

/** Positions of a constellation's stars on its zodiac sign, in reverse order of `stars`. The bright star is last. */
export const constellationStars = (sign: number, constellation: number, count: number): readonly Point[] =>
  signOf(sign)
    .stars.slice(constellation - 1, constellation - 1 + count)
    .toReversed();
