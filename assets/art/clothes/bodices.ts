import { bodyHalfWidth } from '../body';
import { mirroredOutline, type Point } from '../curves';
import { blossom } from '../ornaments';
import {
  circle,
  darker,
  drawEach,
  drawMany,
  group,
  lighter,
  line,
  mirrorPair,
  path,
  rect,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import type { Cloth, ClothPrint } from '../wardrobe';
import { drawCloth, ribbonBow, seamStroke } from './cloth';

interface Neck {
  /** Outline from the neck over the shoulder to the chest, as pairs of half width and y. */
  readonly upper: readonly Point[];
  /** Path commands of the neckline, from its left end to its right one. */
  readonly line: string;
  /** Collar or trim around the neckline. */
  readonly collar: (cloth: Cloth) => string;
  /** Whether the collar is laid over a coat. */
  readonly isTurned?: true;
}

const shoulder: readonly Point[] = [
  [62, 102],
  [69, 116],
];
const edged =
  (d: string, width = 5) =>
  ({ dyes: [, , trim] }: Cloth): string =>
    line(d, darker(trim, 0.3), width + 2) + line(d, trim, width);

export const necklines = {
  round: {
    upper: [[27, 93], ...shoulder],
    line: 'Q0 128 27 93',
    collar: edged('M-27 94Q0 127 27 94'),
  },
  stand: {
    isTurned: true,
    upper: [[17, 82], [32, 94], ...shoulder],
    line: '',
    collar: ({ dyes: [main, , trim, accent] }) =>
      path('M-19 68Q0 78 19 68L24 92Q0 106 -24 92Z', verticalGradient(lighter(main, 0.3), main), stroke(trim, 3)) +
      line('M0 97Q-28 116 -62 118', trim, 3.5) +
      drawEach(
        [
          [-14, 106],
          [-40, 116],
        ],
        ([x = 0, y = 0]) =>
          line(`M${x - 7} ${y + 4}L${x + 7} ${y - 4}`, trim, 3) + circle(x, y, 4.4, accent, seamStroke(accent, 1)),
      ),
  },
  crossed: {
    upper: [[31, 92], ...shoulder],
    line: 'L0 126',
    collar: ({ dyes: [, second, trim] }) =>
      path('M-32 90L6 154L-8 172L-50 100Z', trim, seamStroke(trim)) +
      path('M32 90L-34 204L-14 212L50 100Z', verticalGradient(lighter(second, 0.3), second), seamStroke(second)),
  },
  bare: {
    upper: [
      [52, 130],
      [59, 138],
    ],
    line: 'Q-27 108 0 134Q27 108 52 130',
    collar: edged('M-52 131Q-27 110 0 135Q27 110 52 131', 6),
  },
  oneShoulder: {
    upper: [
      [52, 130],
      [59, 138],
    ],
    line: 'Q0 150 52 130',
    collar: ({ dyes: [main, second, trim] }) =>
      path(
        'M-52 130Q-6 124 40 92L66 102Q54 138 8 152Q-26 152 -54 142Z',
        verticalGradient(lighter(second, 0.4), main),
        seamStroke(main),
      ) + line('M-52 130Q-6 124 40 92', trim, 5),
  },
  /** Crescent-shaped collar with its points on the shoulders. */
  crescent: {
    upper: [[38, 98], ...shoulder],
    line: 'Q0 152 38 98',
    collar: ({ dyes: [, second, trim, accent] }) =>
      path(
        'M-62 98Q-44 172 0 172Q44 172 62 98Q34 142 0 142Q-34 142 -62 98Z',
        verticalGradient(trim, second),
        seamStroke(second),
      ) + line('M-58 106Q-40 166 0 166Q40 166 58 106', accent, 2.6),
  },
  straps: {
    upper: [
      [45, 134],
      [57, 140],
    ],
    line: 'Q0 150 45 134',
    collar: (cloth) => edged('M-45 135L-36 97M45 135L36 97', 4)(cloth) + edged('M-45 135Q0 151 45 135', 4)(cloth),
  },
  halter: {
    upper: [
      [16, 78],
      [30, 100],
      [49, 128],
      [59, 140],
    ],
    line: 'Q0 88 16 78',
    collar: edged('M-17 78Q0 88 17 78', 7),
  },
  square: {
    upper: [[37, 97], ...shoulder],
    line: 'L-33 130Q0 136 33 130L37 97',
    collar: edged('M-37 98L-33 130Q0 136 33 130L37 98'),
  },
  /** Pleated collar that stands around the neck. */
  ruff: {
    isTurned: true,
    upper: [[19, 86], [32, 94], ...shoulder],
    line: '',
    collar: ({ dyes: [, second, trim] }) =>
      drawMany(2, (row) =>
        drawMany(9, (i) => {
          const x = (i - 4) * (13 - row * 2.4);
          const y = 96 - row * 12 - Math.abs(i - 4) ** 1.6 * 1.3;
          const tint = (i + row) % 2 ? lighter(second, 0.5) : trim;
          return group(path('M0 -13Q12 -8 9 9Q0 15 -9 9Q-12 -8 0 -13Z', tint, seamStroke(second, 1.5)), {
            x,
            y,
            turn: (i - 4) * -9,
          });
        }),
      ),
  },
  collar: {
    isTurned: true,
    upper: [[31, 92], ...shoulder],
    line: 'L0 118',
    collar: ({ dyes: [, , trim] }) =>
      mirrorPair(path('M30 86L0 116L14 136L46 112Q42 96 30 86Z', lighter(trim, 0.5), seamStroke(trim, 1.6))),
  },
} as const satisfies Record<string, Neck>;

/** Whether the garment covers the shoulders, so that it has armholes for sleeves. */
export const hasArmholes = ({ upper }: Neck): boolean => upper.includes(shoulder[0]!);

/** Part of a garment over the chest and waist, down to `low`, with its collar. */
export function bodice(neck: Neck, cloth: Cloth, low: number, print: ClothPrint = 'plain') {
  const levels = [146, 172, 194, 214, 240, 276, 306].filter((y) => y < low - 4);
  const sides = [...levels, low].map((y): Point => [bodyHalfWidth(y) + 2, y]);
  const fold = withAlpha(darker(cloth.dyes[0], 0.5), 0.2);
  const shade =
    line('M-30 140Q-34 170 -26 204M30 140Q34 170 26 204', fold, 3) +
    // Creases at the waist
    line('M-46 186Q-34 190 -24 202M-43 199Q-34 202 -28 209M46 190Q36 196 30 206', fold, 2);
  const drawn = drawCloth(mirroredOutline([...neck.upper, ...sides], '', neck.line), cloth, { print, on: shade });
  const collar = neck.collar(cloth);
  return neck.isTurned ? { torso: drawn, neckwear: collar } : { torso: drawn + collar, neckwear: '' };
}

/** Ornaments for belts and collars, centred on 0, 0 and about 30 wide. */
export const garmentOrnaments = {
  bow: ({ dyes: [, , , accent] }) => ribbonBow(0, 0, 0.72, accent),
  flower: ({ dyes: [, , trim, accent] }) =>
    blossom(0, 0, 19, darker(accent, 0.3), trim) + blossom(0, 0, 16, accent, trim),
  tassel: ({ dyes: [, , trim, accent] }) =>
    rect(-3, 10, 6, 9, 2, trim, seamStroke(trim, 1)) +
    path('M-6 18H6L9 52Q0 57 -9 52Z', verticalGradient(accent, darker(accent, 0.2)), seamStroke(accent, 1.4)) +
    circle(0, 2, 9, 'none', `stroke="${trim}" stroke-width="4.6"`),
  gem: ({ dyes: [, , trim, accent] }) =>
    path('M0 -14L13 0L0 16L-13 0Z', verticalGradient(lighter(accent, 0.6), accent), stroke(trim, 3)) +
    path('M0 -9L5 0L0 10L-5 0Z', '#ffffff80'),
  none: () => '',
} as const satisfies Record<string, (cloth: Cloth) => string>;

/** Belt with the ornament of the outfit. */
export const belt = (cloth: Cloth, y: number, height: number): string => {
  const [, , trim] = cloth.dyes;
  const half = bodyHalfWidth(y) + 4;
  return (
    rect(-half, y - height / 2, half * 2, height, 5, verticalGradient(lighter(trim, 0.3), trim), seamStroke(trim)) +
    group(garmentOrnaments[cloth.ornament](cloth), { x: 0, y })
  );
};
