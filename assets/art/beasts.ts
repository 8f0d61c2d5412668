import { type Joint, limbOutline, limbStrip } from './curves';
import {
  type Art,
  art,
  blurred,
  circle,
  clip,
  darker,
  drawEach,
  drawMany,
  group,
  lighter,
  path,
  radialGradient,
  rect,
  seededRandom,
  stroke,
  verticalGradient,
} from './svg';

const WIDTH = 680;
const HEIGHT = 430;
const MIDDLE = WIDTH / 2;

export type Limbs = readonly (readonly Joint[])[];

/** Joints of a feather, from its root to its tip. */
export const featherJoints = (x: number, y: number, toX: number, toY: number, r: number): Joint[] => [
  [x, y, r * 0.6],
  [x + (toX - x) * 0.55 + (toY - y) * 0.06, y + (toY - y) * 0.55 - Math.abs(toX - x) * 0.06, r],
  [toX, toY, r * 0.16],
];

const blueLuan: Limbs = [
  [
    [420, 196, 20],
    [368, 232, 42],
    [300, 254, 36],
    [240, 264, 16],
  ],
  [
    [380, 216, 30],
    [440, 168, 18],
    [478, 132, 15],
  ],
  [
    [472, 134, 20],
    [504, 120, 13],
    [544, 122, 3],
  ],
  featherJoints(476, 118, 430, 44, 6),
  featherJoints(482, 116, 466, 30, 6),
  featherJoints(490, 114, 504, 40, 6),
  ...[
    [330, 30],
    [276, 34],
    [226, 52],
    [184, 80],
    [154, 116],
    [140, 156],
  ].map(([x = 0, y = 0], i) => featherJoints(360 - 8 * i, 222 + 3 * i, x, y, 21)),
  [
    [262, 258, 16],
    [170, 300, 15],
    [96, 296, 9],
    [34, 330, 3],
  ],
  [
    [262, 262, 16],
    [190, 334, 15],
    [116, 360, 10],
    [50, 398, 3],
  ],
  [
    [262, 254, 14],
    [160, 262, 13],
    [86, 240, 9],
    [22, 250, 3],
  ],
];

const whiteDeer: Limbs = [
  [
    [256, 228, 50],
    [336, 240, 55],
    [424, 232, 53],
    [476, 224, 42],
    [504, 226, 18],
  ],
  [
    [268, 216, 44],
    [238, 164, 29],
    [214, 112, 21],
  ],
  [
    [218, 108, 25],
    [176, 124, 19],
    [140, 140, 10],
  ],
  featherJoints(232, 96, 284, 72, 12),
  [
    [212, 92, 8],
    [196, 52, 7],
    [216, 8, 2],
  ],
  [
    [199, 60, 6],
    [168, 40, 5],
    [160, 8, 2],
  ],
  [
    [224, 90, 8],
    [256, 54, 7],
    [312, 36, 2],
  ],
  [
    [252, 58, 6],
    [256, 26, 5],
    [282, 4, 2],
  ],
  [
    [246, 256, 25],
    [236, 326, 12],
    [216, 410, 7],
  ],
  [
    [282, 268, 23],
    [306, 334, 12],
    [290, 412, 7],
  ],
  [
    [464, 236, 37],
    [486, 318, 15],
    [470, 412, 8],
  ],
  [
    [430, 258, 30],
    [430, 330, 14],
    [404, 410, 7],
  ],
  featherJoints(492, 206, 540, 172, 13),
];

const bothSides = (limbs: Limbs): Limbs => [
  ...limbs,
  ...limbs.map((joints) => joints.map(([x, y, r]): Joint => [2 * MIDDLE - x, y, r]).reverse()),
];

const vermilionBird: Limbs = [
  [
    [340, 96, 22],
    [340, 140, 20],
    [340, 208, 46],
    [340, 276, 36],
    [340, 330, 14],
  ],
  featherJoints(340, 84, 340, 14, 8),
  ...bothSides([
    featherJoints(334, 86, 306, 26, 7),
    ...[
      [26, 46],
      [36, 106],
      [70, 160],
      [112, 206],
      [160, 244],
      [206, 276],
    ].map(([x = 0, y = 0], i) => featherJoints(312 + 2 * i, 176 + 10 * i, x, y, 22)),
    featherJoints(330, 310, 236, 404, 15),
    featherJoints(334, 314, 284, 424, 15),
  ]),
  featherJoints(340, 310, 340, 428, 15),
];

const blackWhale: Limbs = [
  [
    [96, 246, 46],
    [170, 228, 82],
    [286, 218, 88],
    [400, 210, 64],
    [492, 180, 33],
    [556, 148, 15],
  ],
  [
    [546, 154, 14],
    [580, 104, 21],
    [628, 62, 3],
  ],
  [
    [546, 152, 14],
    [606, 146, 19],
    [662, 164, 3],
  ],
  [
    [236, 280, 28],
    [280, 348, 22],
    [344, 396, 4],
  ],
  featherJoints(150, 156, 92, 62, 9),
  featherJoints(154, 156, 212, 60, 9),
  featherJoints(152, 156, 152, 40, 7),
];

const beasts: readonly (readonly [limbs: Limbs, light: string, eye: Joint])[] = [
  [blueLuan, '#71d094', [482, 128, 4]],
  [whiteDeer, '#f0b060', [206, 106, 4]],
  [vermilionBird, '#e58be0', [340, 96, 0]],
  [blackWhale, '#86a8f6', [112, 232, 5]],
];

/** Glowing beast for a star map, 680 x 430. There are four, which repeat for higher numbers. */
export function starMapBeast(number: number): Art {
  const [limbs, light, eye] = beasts[(number - 1) % beasts.length] ?? beasts[0]!;
  return luminousBeast(HEIGHT, limbs, light, eye);
}

/** Draws a glowing beast, 680 wide, with stars inside its outline. `marks` are dark patterns on its body. */
export function luminousBeast(height: number, limbs: Limbs, light: string, [x, y, r]: Joint, marks: Limbs = []): Art {
  const roll = seededRandom(`beast ${light}`);
  const all = (fill: string, more = '', parts = limbs): string =>
    drawEach(parts, (joints) => path(limbOutline(joints), fill, more));
  const coat =
    rect(0, 0, WIDTH, height, 0, verticalGradient(lighter(light, 0.6), light, darker(light, 0.25))) +
    `<g ${blurred(5)}>${drawEach(limbs, (joints) => path(limbStrip(joints, -0.45, 0.45), '#ffffff70'))}</g>` +
    all('none', stroke('#ffffff38', 2)) +
    all('#4b4088a0', '', marks) +
    drawMany(160, () => circle(roll.between(0, WIDTH), roll.between(0, height), roll.between(0.8, 2.6), '#fffaeec0'));
  return art(
    WIDTH,
    height,
    circle(MIDDLE, height / 2, 210, radialGradient(`${light}50`, `${light}00`)) +
      group(`<g ${blurred(8)}>${all(lighter(light, 0.4))}</g>`, { opacity: 0.6 }) +
      group(all('#fffaee', stroke('#fffaee', 5)) + clip(all('#000'), coat), { opacity: 0.72 }) +
      circle(x, y, r, '#fffaee'),
  );
}
