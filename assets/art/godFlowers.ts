import { blossom } from './ornaments';
import {
  circle,
  darker,
  drawEach,
  drawMany,
  ellipse,
  group,
  lighter,
  line,
  mirrorPair,
  path,
  stroke,
  verticalGradient,
  withAlpha,
} from './svg';

/** Flower of a temple god, shown on the head, in the halo and in the hand. */
interface Flower {
  /** Draws one blossom. `size` is its radius, `heart` the colour of its centre. */
  readonly bloom: (x: number, y: number, size: number, petal: string, heart: string) => string;
  /** Draws the stalk from the hand upwards. `wood` and `green` are the colours of branches and leaves. */
  readonly stalk: (wood: string, green: string) => string;
  /** Positions and sizes of the blossoms on the stalk, the largest first. */
  readonly blooms: readonly (readonly [x: number, y: number, size: number])[];
}

/** Creates a `bloom` function from a blossom that is drawn around 0, 0 with a radius of 50. */
const scaled =
  (draw: (petal: string, heart: string) => string): Flower['bloom'] =>
  (x, y, size, petal, heart) =>
    group(draw(petal, heart), { x, y, scale: size / 50 });

/** Ring of petals around 0, 0. */
const wreath = (count: number, d: string, tint: string, turn = 0): string =>
  drawMany(count, (i) =>
    group(path(d, verticalGradient(lighter(tint, 0.3), tint), stroke(darker(tint, 0.2), 1.6)), {
      turn: turn + (i * 360) / count,
    }),
  );

const leaf = (x: number, y: number, length: number, turn: number, green: string): string =>
  group(
    path(
      `M0 0C${-length * 0.34} ${-length * 0.3} ${-length * 0.26} ${-length * 0.8} 0 ${-length}C${length * 0.26} ${-length * 0.8} ${length * 0.34} ${-length * 0.3} 0 0Z`,
      verticalGradient(lighter(green, 0.3), green),
      stroke(darker(green, 0.25), 1.2),
    ) + line(`M0 -4V${-length * 0.8}`, withAlpha(darker(green, 0.4), 0.5), 1.2),
    { x, y, turn },
  );

const plum: Flower = {
  bloom: blossom,
  stalk: (wood) =>
    line(
      'M2 34Q-6 -10 0 -76M-2 -14Q-16 -22 -26 -42M-2 -6Q14 -14 24 -32M0 -76Q-4 -96 -16 -110M0 -76Q6 -98 18 -116',
      wood,
      5,
    ),
  blooms: [
    [0, -78, 24],
    [-26, -44, 16],
    [24, -34, 15],
    [-16, -112, 14],
    [18, -118, 13],
  ],
};

const orchid: Flower = {
  bloom: scaled(
    (petal, heart) =>
      wreath(3, 'M0 4C-17 -12 -14 -40 0 -52C14 -40 17 -12 0 4Z', petal) +
      mirrorPair(
        group(path('M0 0C-15 -10 -14 -30 0 -42C14 -30 15 -10 0 0Z', lighter(petal, 0.45), stroke(petal, 1.6)), {
          turn: 58,
        }),
      ) +
      path('M-10 -4Q0 -12 10 -4Q16 16 0 26Q-16 16 -10 -4Z', '#fffaf0', stroke(petal, 1.6)) +
      circle(0, 4, 6, heart),
  ),
  stalk: (_, green) =>
    drawEach(
      ['M0 34Q-10 -40 -62 -70', 'M0 34Q-2 -30 -44 -104', 'M0 34Q14 -30 60 -54', 'M0 34Q8 -40 44 -92'],
      (blade) => line(blade, darker(green, 0.12), 6) + line(blade, lighter(green, 0.2), 2.4),
    ) + line('M0 34Q-4 -50 8 -118M0 -30Q10 -44 24 -50M-1 -56Q-12 -66 -20 -78', green, 3.4),
  blooms: [
    [4, -92, 25],
    [-22, -62, 21],
    [24, -50, 20],
    [12, -122, 15],
  ],
};

const lotus: Flower = {
  bloom: scaled((petal, heart) => {
    const sheet = (turn: number, length: number, tint: string): string =>
      group(
        path(
          `M0 0C-22 ${-length * 0.35} -16 ${-length * 0.8} 0 ${-length}C16 ${-length * 0.8} 22 ${-length * 0.35} 0 0Z`,
          verticalGradient(tint, lighter(tint, 0.75)),
          stroke(darker(petal, 0.16), 1.8),
        ),
        { y: 32, turn },
      );
    return (
      mirrorPair(sheet(34, 76, petal) + sheet(70, 60, petal)) +
      sheet(0, 82, lighter(petal, 0.12)) +
      ellipse(0, 4, 10, 7, heart) +
      mirrorPair(sheet(52, 56, lighter(petal, 0.25)) + sheet(20, 58, lighter(petal, 0.25)))
    );
  }),
  stalk: (_, green) =>
    line('M2 34Q-8 -20 0 -70M0 10Q18 -10 30 -40M0 0Q-20 -14 -34 -22', green, 4.4) +
    ellipse(-38, -26, 27, 12, verticalGradient(lighter(green, 0.35), green), stroke(darker(green, 0.25), 1.4)) +
    line('M-38 -26L-58 -30M-38 -26L-20 -32M-38 -26L-40 -16', withAlpha(darker(green, 0.4), 0.5), 1.2),
  blooms: [
    [0, -92, 38],
    [34, -48, 18],
  ],
};

const chrysanthemum: Flower = {
  bloom: scaled(
    (petal, heart) =>
      wreath(16, 'M0 0C-9 -20 -8 -44 0 -51C8 -44 9 -20 0 0Z', petal) +
      wreath(13, 'M0 0C-8 -14 -7 -32 0 -38C7 -32 8 -14 0 0Z', lighter(petal, 0.2), 9) +
      wreath(9, 'M0 0C-7 -8 -6 -20 0 -24C6 -20 7 -8 0 0Z', lighter(petal, 0.4), 4) +
      circle(0, 0, 7, heart),
  ),
  stalk: (wood, green) =>
    line('M2 34Q-6 -20 0 -76M-1 -4Q-18 -16 -30 -34M0 -12Q18 -24 28 -48', wood, 4.4) +
    leaf(0, 14, 34, -64, green) +
    leaf(0, 4, 34, 62, green) +
    leaf(-2, -34, 28, -74, green) +
    leaf(0, -40, 28, 76, green),
  blooms: [
    [0, -90, 34],
    [-32, -40, 21],
    [32, -52, 19],
  ],
};

const peony: Flower = {
  bloom: scaled((petal, heart) => {
    const frill = 'M0 0C-26 -8 -28 -34 -18 -45Q-10 -53 -4 -46Q2 -54 10 -48Q22 -46 22 -32C24 -20 14 -4 0 0Z';
    const ring = (count: number, size: number, tint: string, turn: number): string =>
      group(wreath(count, frill, tint, turn), { scale: size });
    return (
      ring(7, 1, petal, 0) +
      ring(6, 0.74, lighter(petal, 0.2), 24) +
      ring(5, 0.48, lighter(petal, 0.42), 8) +
      circle(0, 0, 8, heart)
    );
  }),
  stalk: (wood, green) =>
    line('M2 34Q-6 -20 0 -76M-1 -10Q18 -22 32 -40', wood, 5) +
    leaf(0, 12, 42, -58, green) +
    leaf(0, 6, 36, 74, green) +
    leaf(-2, -36, 40, -96, green) +
    leaf(0, -30, 34, -44, green),
  blooms: [
    [0, -88, 40],
    [34, -42, 18],
  ],
};

export const godFlowers = { plum, orchid, lotus, chrysanthemum, peony } as const satisfies Record<string, Flower>;
