import { type Arms, hangingArms } from '../body';
import type { ChosenParts } from '../family';
import type { LayerDrawings } from '../figure';
import { starShape } from '../kit';
import { blossom } from '../ornaments';
import { shadedCircle, shadedPath } from '../solids';
import {
  circle,
  clip,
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
import type { Cloth } from '../wardrobe';
import { clothMotifs, MAPLE_LEAF, seamStroke } from './cloth';

const GOLD = '#e2a545';

/** Earring pendants. Each hangs from 0, 0. */
const drops = {
  pearl: ({ dyes: [main, , , accent] }) => shadedCircle(0, 3, 5, accent) + shadedCircle(0, 13, 10, lighter(main, 0.5)),
  bubbles: ({ dyes: [, second, , accent] }) =>
    drawEach(
      [
        [0, 4, 4],
        [3, 13, 6],
        [-3, 27, 9],
        [4, 42, 6],
      ],
      ([x = 0, y = 0, size = 0], i) => shadedCircle(x, y, size, i % 2 ? accent : lighter(second, 0.3)),
    ),
  sprout: ({ dyes: [main, second] }) =>
    line('M0 0V14', GOLD, 2) +
    shadedPath('M0 14Q-14 16 -12 34Q0 32 0 14Z', main, 12) +
    shadedPath('M0 14Q14 20 9 42Q-2 34 0 14Z', second, 12),
  maple: ({ dyes: [main, , , accent] }) =>
    line('M0 0V16', GOLD, 1.8) +
    group(shadedPath(MAPLE_LEAF, main, 12), { y: 32, scale: 0.74, turn: 180 }) +
    shadedCircle(0, 13, 4, accent),
  blossoms: ({ dyes: [main, second, trim] }) =>
    line('M0 0V34', GOLD, 1.8) +
    drawEach([8, 21, 33], (y, i) => blossom(i % 2 ? 3 : -2, y, 8.6 - i, i % 2 ? second : main, trim)),
  icicle: ({ dyes: [main, second, , accent] }) =>
    clothMotifs.snow(0, 7, 8.4, accent) + shadedPath('M0 16L6 26L0 50L-6 26Z', second, 10),
  comets: ({ dyes: [main, second, , accent] }) =>
    line('M0 0V10', GOLD, 1.8) +
    clothMotifs.star(0, 18, 11, accent) +
    line('M-5 26Q-8 40 -4 52M0 28V60M5 26Q8 40 4 52', second, 2.4) +
    circle(0, 62, 3.4, main),
  crescent: ({ dyes: [main, , , accent] }) =>
    line('M0 0V12', GOLD, 1.8) +
    shadedPath('M6 12Q-16 16 -14 36Q-10 56 12 52Q-2 46 -2 33Q-2 20 6 12Z', accent, 14) +
    circle(6, 33, 3.6, main),
} as const satisfies Record<string, (cloth: Cloth) => string>;

export const earringParts = { drop: drops, size: { small: 0.7, large: 1 } } as const;

/** A pair of earrings at the ears. Icons, which are drawn with `hangingArms`, show them closer together. */
export function earrings({ drop, size }: ChosenParts<typeof earringParts>, cloth: Cloth, arms: Arms): LayerDrawings {
  const one = group(drop(cloth), { x: arms === hangingArms ? 3 + size * 12 : 51, y: 20, scale: size });
  return { face: mirrorPair(one) };
}

const pendants = {
  stars: ({ dyes: [main, , , accent] }) =>
    drawEach([-17, -9, 0, 9, 17], (x, i) =>
      group(shadedPath(starShape(0, 0, i === 2 ? 10 : 6), i === 2 ? accent : main, 8), {
        x,
        y: [-12, -3, 3, -3, -12][i]!,
      }),
    ),
  jar: ({ dyes: [, second, , accent] }) =>
    path(
      'M-5 2H5V6Q13 10 12 20Q11 31 0 31Q-11 31 -12 20Q-13 10 -5 6Z',
      verticalGradient(withAlpha(lighter(second, 0.7), 0.85), second),
      seamStroke(second, 1.4),
    ) +
    rect(-6, -2, 12, 6, 2, '#b98756') +
    drawEach(
      [
        [-4, 20],
        [4, 15],
        [2, 25],
      ],
      ([x = 0, y = 0]) => circle(x, y, 4.4, withAlpha(accent, 0.4)) + circle(x, y, 2.2, '#fffbd0'),
    ),
  lock: ({ dyes: [main, , , accent] }) =>
    shadedPath('M-20 6Q-22 -3 -12 0Q0 8 12 0Q22 -3 20 6Q18 20 0 22Q-18 20 -20 6Z', accent, 18) +
    circle(0, 12, 3.4, main) +
    drawEach([-9, 0, 9], (x) => line(`M${x} 20V29`, darker(accent, 0.2), 1.6) + shadedCircle(x, 31, 3, main)),
  knot: ({ dyes: [, , , accent] }) =>
    shadedCircle(0, 2, 11, accent) +
    drawEach([-9, 9], (x) => line(`M${x / 2} 8L${x} 36`, '#d99aa6', 5) + shadedCircle(x, 42, 8, '#ffe4e8')),
  peony: ({ dyes: [main, second, , accent] }) =>
    drawEach(
      [-12, 0, 12],
      (x) => line(`M${x / 2} 14L${x} ${x ? 26 : 30}`, accent, 2) + shadedCircle(x, x ? 28 : 32, 3.6, accent),
    ) +
    drawEach([0, 72, 144, 216, 288], (turn) => group(circle(0, -9, 8.5, main, seamStroke(main, 1.4)), { y: 9, turn })) +
    circle(0, 9, 6, second, seamStroke(second, 1.2)),
  /** Star chart: a disc of night sky with five stars around it. */
  chart: ({ dyes: [main, second, , accent] }) =>
    circle(0, 14, 19, main, stroke(accent, 4)) +
    line('M-10 20L-3 8L8 12L11 22', lighter(second, 0.5), 1.8) +
    drawEach([0, 72, 144, 216, 288], (turn) => group(shadedPath(starShape(0, -19, 7), accent, 8), { y: 14, turn })),
} as const satisfies Record<string, (cloth: Cloth) => string>;

const chains = {
  fine: (y: number) => line(`M-20 84Q0 ${y * 2 - 84} 20 84`, GOLD, 2.2),
  pearls: (y: number) => {
    const last = 10 + Math.round((y - 104) / 4);
    return drawMany(last + 1, (i) => {
      const way = (i / last) * Math.PI;
      return circle(Math.cos(way) * 22, 84 + Math.sin(way) * (y - 84), 4.2, '#ffeef0', stroke('#c08a94', 1.3));
    });
  },
  ring: (y: number) =>
    line(`M-21 82Q-22 ${y} 0 ${y}Q22 ${y} 21 82`, darker(GOLD, 0.2), 6) +
    line(`M-21 82Q-22 ${y} 0 ${y}Q22 ${y} 21 82`, GOLD, 3.6),
} as const;

export const necklaceParts = { pendant: pendants, chain: chains, drop: { short: 104, long: 122, waist: 212 } } as const;

export const necklace = ({ pendant, chain, drop }: ChosenParts<typeof necklaceParts>, cloth: Cloth): LayerDrawings => ({
  neckwear: chain(drop) + group(pendant(cloth), { y: drop }),
});

const feather = (long: number, tint: string, other: string, heart: string): string =>
  path(
    `M0 0Q-44 ${long * 0.62} -31 ${long - 18}Q0 ${long + 34} 31 ${long - 18}Q44 ${long * 0.62} 0 0Z`,
    verticalGradient(darker(tint, 0.25), tint),
    seamStroke(tint, 1.6),
  ) +
  drawMany(9, (i) => {
    const [y, half] = [long * (0.4 + i * 0.055), 12 + i * 2.2];
    return line(`M${-half} ${y + 16}L0 ${y}L${half} ${y + 16}`, withAlpha(lighter(tint, 0.6), 0.5), 1.6);
  }) +
  line(`M0 8V${long - 20}`, heart, 2.4) +
  clothMotifs.eye(0, long - 22, 25, other, heart);

interface Gauze {
  readonly half: number;
  readonly long: number;
  readonly waves: number;
  readonly tint: string;
  readonly trim: string;
}

/** Sheer train that is gathered at the back, falls in folds and spreads over the floor. */
function gauze({ half, long, waves, tint, trim }: Gauze): string {
  const wide = (half * 2) / waves;
  /** Point `i` of the hem. The middle is the lowest part, since it is closest to the viewer. */
  const at = (i: number): readonly [number, number] => [i * wide - half, long + 22 * Math.sin((Math.PI * i) / waves)];
  const hem = drawMany(waves, (i) => {
    const [[x, y], [nextX, nextY]] = [at(i), at(i + 1)];
    return `Q${(x + nextX) / 2} ${(y + nextY) / 2 + 26} ${nextX} ${nextY}`;
  });
  const shape = `M-30 190C-66 330 ${-half * 0.66} 500 ${-half} ${long}${hem}C${half * 0.66} 500 66 330 30 190Z`;
  const folds = drawMany(waves - 1, (i) => {
    const [x, y] = at(i + 1);
    const from = (x / half) * 30;
    const fold = (side: number, fill: string): string =>
      path(`M${from} 196Q${x * 0.52} 470 ${x} ${y + 4}H${x + side * wide * 0.42}Q${x * 0.56} 470 ${from} 196Z`, fill);
    return (
      fold(1, verticalGradient(withAlpha(darker(tint, 0.3), 0.1), withAlpha(darker(tint, 0.3), 0.4))) +
      fold(-1, verticalGradient('#ffffff00', '#ffffff90'))
    );
  });
  return (
    path(
      shape,
      verticalGradient(
        withAlpha(lighter(tint, 0.3), 0.94),
        `${withAlpha(lighter(tint, 0.45), 0.84)}@55`,
        withAlpha(tint, 0.9),
      ),
    ) +
    clip(path(shape, '#000'), folds) +
    path(shape, 'none', seamStroke(tint, 1.8)) +
    line(`M${-half} ${long}${hem}`, trim, 5) +
    group(line(`M${-half} ${long}${hem}`, withAlpha(trim, 0.7), 1.8), { y: -11 })
  );
}

const trains = {
  feathers: ({ dyes: [main, second, , accent] }) =>
    drawEach([-4, 4, -3, 3, -2, 2, -1, 1, 0], (i) =>
      group(feather(476 - Math.abs(i) * 24, i % 2 ? second : main, i % 2 ? main : second, accent), {
        x: i * 5,
        y: 226,
        turn: -i * 7.4,
      }),
    ),
  /** Train of seven narrow feathers */
  plumes: ({ dyes: [main, second, trim, accent] }) =>
    drawEach([-3, 3, -2, 2, -1, 1, 0], (i) => {
      const long = 486 - Math.abs(i) * 30;
      const plume = `M0 0Q-34 ${long * 0.6} -15 ${long - 20}Q0 ${long + 16} 15 ${long - 20}Q34 ${long * 0.6} 0 0Z`;
      return group(
        path(
          plume,
          verticalGradient(darker(i % 2 ? second : main, 0.12), i % 2 ? main : second),
          seamStroke(main, 1.6),
        ) +
          line(`M0 8V${long - 30}`, trim, 2.6) +
          shadedPath(`M0 ${long - 58}Q-30 ${long - 10} 0 ${long + 20}Q30 ${long - 10} 0 ${long - 58}Z`, accent, 14) +
          circle(0, long - 12, 8, trim),
        { x: i * 6, y: 222, turn: -i * 11 },
      );
    }),
  petals: ({ dyes: [main, second, trim, accent] }) =>
    drawEach([3, 2, 1, 0], (row) => {
      const [y, count] = [270 + row * 108, row + 4];
      const half = 74 + row * 34;
      return drawMany(count, (i) => {
        const x = (((i + 0.5) / count) * 2 - 1) * half;
        const tint = (i + row) % 2 ? main : second;
        return group(
          path(
            'M0 -60Q-52 10 -30 64Q-14 92 0 78Q14 92 30 64Q52 10 0 -60Z',
            verticalGradient(lighter(tint, 0.5), tint),
            seamStroke(tint, 1.6),
          ) + blossom(0, 40, 13, trim, accent),
          { x, y, turn: -x / 7 },
        );
      });
    }),
  veil: ({ dyes: [main, second, trim, accent] }) =>
    gauze({ half: 216, long: 704, waves: 8, tint: second, trim }) +
    gauze({ half: 168, long: 640, waves: 6, tint: main, trim }) +
    drawEach(
      [
        [-186, 672, 15],
        [-150, 610, 9],
        [-142, 690, 8],
        [-124, 520, 12],
        [-96, 604, 16],
        [-92, 420, 8],
        [-62, 690, 10],
        [-14, 664, 14],
        [40, 690, 9],
        [92, 606, 14],
        [88, 430, 9],
        [122, 532, 12],
        [146, 684, 10],
        [154, 604, 8],
        [190, 668, 15],
      ],
      ([x = 0, y = 0, size = 0]) => circle(x, y, size, withAlpha(accent, 0.26)) + clothMotifs.star(x, y, size, accent),
    ),
  /** Gauze with stars that get denser towards the floor. */
  starlight: ({ dyes: [main, second, trim, accent] }) =>
    gauze({ half: 236, long: 716, waves: 11, tint: lighter(second, 0.35), trim: accent }) +
    drawMany(34, (i) => {
      const y = 300 + 400 * Math.sqrt(i / 34);
      const x = Math.sin(i * 2.4) * (y - 190) * 0.4;
      return i % 3
        ? circle(x, y, 2.4 + (i % 4), i % 2 ? trim : main)
        : circle(x, y, 15, withAlpha(accent, 0.3)) + clothMotifs.star(x, y, 9 + (i % 5), accent);
    }),
  /** Ribbons from the shoulders to the floor, each with a feather at its end. */
  streamers: ({ dyes: [main, second, trim, accent] }) => {
    const side = [0, 1, 2, 3, 4].map((i) => {
      const [x, y] = [96 + i * 34, 706 - i * 34];
      const tint = i % 2 ? second : main;
      const fall = `M${30 + i * 5} ${132 + i * 3}C${92 + i * 26} 260 ${40 + i * 22} 440 ${x} ${y}`;
      return (
        line(fall, darker(tint, 0.2), 15) +
        line(fall, lighter(tint, 0.3), 12) +
        line(fall, trim, 2) +
        shadedPath(`M${x} ${y - 14}q-17 20 0 50q17 -30 0 -50Z`, accent, 12)
      );
    });
    return group(side.join(''), { flip: true }) + side.join('');
  },
  /** Gauze with curved stripes, like moonlight on water. */
  moonlight: ({ dyes: [main, second, trim, accent] }) =>
    gauze({ half: 206, long: 660, waves: 8, tint: lighter(main, 0.3), trim: second }) +
    drawMany(9, (i) => {
      const y = 330 + i * 36;
      const half = 30 + i * 16;
      return line(`M${-half} ${y}Q0 ${y + 22} ${half} ${y}`, withAlpha(i % 2 ? trim : accent, 0.65), 4);
    }),
  /** Two wide ribbons that float at both sides. */
  ribbons: ({ dyes: [main, second, trim] }) => {
    const one = (d: string, tint: string): string =>
      line(d, darker(tint, 0.25), 31) + line(d, lighter(tint, 0.25), 27) + line(d, withAlpha(trim, 0.9), 3);
    const side = (tint: string): string =>
      one('M30 150C190 90 214 250 130 330C60 400 190 470 170 590C160 650 110 690 128 716', tint);
    return group(side(second), { flip: true }) + side(main);
  },
} as const satisfies Record<string, (cloth: Cloth) => string>;

export const dressTrainParts = { make: trains } as const;
/** Draws the train behind a dress: long cloth, feathers or ribbons that reach down to the floor. */
export const dressTrain = ({ make }: ChosenParts<typeof dressTrainParts>, cloth: Cloth): LayerDrawings => ({
  behind: make(cloth),
});
