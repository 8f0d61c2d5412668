import {
  circle,
  drawEach,
  ellipse,
  line,
  mirrorPair,
  mix,
  path,
  radialGradient,
  verticalGradient,
  withAlpha,
} from './svg';

/** Outlines of faces by sex and shape, in head units (see `head.ts`). */
export const faceOutlines = {
  woman: {
    heart:
      'M-50 -16C-51.6 6 -50 21 -44.4 32C-37.6 45 -23 55.4 -9 61Q0 64.4 9 61C23 55.4 37.6 45 44.4 32C50 21 51.6 6 50 -16C50 -62 -50 -62 -50 -16Z',
    oval: 'M-50 -16C-49.4 8 -46.6 26 -41.6 38.6C-36 51 -21.6 63 -9.4 68Q0 70.4 9.4 68C21.6 63 36 51 41.6 38.6C46.6 26 49.4 8 50 -16C50 -62 -50 -62 -50 -16Z',
    round:
      'M-50 -16C-53.6 6 -54.6 23 -49 36C-42 50 -25 57.8 -10 60.4Q0 61.6 10 60.4C25 57.8 42 50 49 36C54.6 23 53.6 6 50 -16C50 -62 -50 -62 -50 -16Z',
    firm: 'M-50 -16C-50.6 10 -49 27 -45 38.6C-40 50 -25 62 -11 65.6Q0 67 11 65.6C25 62 40 50 45 38.6C49 27 50.6 10 50 -16C50 -62 -50 -62 -50 -16Z',
  },
  man: {
    heart:
      'M-49 -16C-50 10 -49 26 -46 38C-43 47 -25 65 -14 69.6Q0 72 14 69.6C25 65 43 47 46 38C49 26 50 10 49 -16C49 -62 -49 -62 -49 -16Z',
    oval: 'M-49 -16C-49.4 9 -48 25 -44 37C-39 49 -22 65.6 -11 70Q0 72.6 11 70C22 65.6 39 49 44 37C48 25 49.4 9 49 -16C49 -62 -49 -62 -49 -16Z',
    round:
      'M-49 -16C-51 10 -51.4 25 -47 38C-41 53 -25 64 -12 68.6Q0 70.6 12 68.6C25 64 41 53 47 38C51.4 25 51 10 49 -16C49 -62 -49 -62 -49 -16Z',
    firm: 'M-49 -16C-50 10 -49.8 28 -46.8 41C-43.6 51.6 -27 67 -15 71Q0 73 15 71C27 67 43.6 51.6 46.8 41C49.8 28 50 10 49 -16C49 -62 -49 -62 -49 -16Z',
  },
} as const;

interface Lid {
  readonly cover: string;
  readonly edge: string;
  readonly lashes: string;
}
interface Eye {
  readonly white: string;
  readonly lash: string;
  readonly under: string;
  readonly crease: string;
  readonly lowLash: string;
  /** Crease above the eye, shown while the lid closes. */
  readonly fold: string;
  readonly closed: Lid;
  readonly half: Lid;
  /** Scale of the iris. */
  readonly size: number;
  /** Distance by which the eye's highlights are moved down, so that they don't lie on the lid of a narrow eye. */
  readonly lower: number;
}

type Spot = readonly [x: number, y: number];
const beside = ([x, y]: Spot, right: number, down: number): string =>
  `${(x + right).toFixed(1)} ${(y + down).toFixed(1)}`;
const between = (from: Spot, to: Spot, share: number): string =>
  beside(from, (to[0] - from[0]) * share, (to[1] - from[1]) * share);

/**
 * Creates an eye from its outline. The upper lid runs from the `inner` to the `outer` corner along the curve points `a`
 * and `b`, the lower lid back along `c` and `d`. `tip` is the end of the longest lash, `thick` the thickness of the
 * lashes. `open` is the height of an eye with an iris of normal size. Narrower eyes have a smaller iris.
 */
const eye =
  (thick: number, open: number) =>
  (inner: Spot, a: Spot, b: Spot, outer: Spot, c: Spot, d: Spot, tip: Spot): Eye => {
    const middle = (p: Spot, q: Spot): number => 0.375 * (p[1] + q[1]) + 0.125 * (inner[1] + outer[1]);
    const top = middle(a, b);
    const bottom = middle(c, d);
    const crease = `M-9 ${top - 5.6}Q4 ${top - 10.6} 17 ${top - 3.4 + outer[1] / 2}`;
    /** Eyelid that is partly closed: at `down` = 0 the eye is open, at 1 the lid meets the lower lid. */
    const lid = (down: number, lashes: string): Lid => {
      const bends = [between(a, d, down), between(b, c, down)] as const;
      return {
        cover:
          `M${beside(inner, -3, 0)}C${beside(a, -4, -9)} ${beside(b, 6, -9)} ${beside(tip, 6, -5)}` +
          `L${beside(outer, 3, 3)}C${bends[1]} ${bends[0]} ${beside(inner, -3, 0)}Z`,
        edge: `M${beside(inner, 0, -1)}C${bends[0]} ${bends[1]} ${beside(outer, 0, 1)}`,
        lashes,
      };
    };
    return {
      white: `M${inner}C${a} ${b} ${outer}C${c} ${d} ${inner}Z`,
      lash:
        `M${beside(inner, -1, 0)}C${beside(a, -1, -thick * 0.6)} ${beside(b, 2.4, -thick)} ${beside(outer, 3, -thick * 1.6)}` +
        `Q${beside(outer, (tip[0] - outer[0]) * 0.6, (tip[1] - outer[1]) * 0.6 - 2)} ${tip}` +
        `Q${beside(outer, 5, -1)} ${beside(outer, 0.6, 1)}` +
        `C${beside(b, -0.6, 3.4)} ${beside(a, 1.4, 2.6)} ${beside(inner, 0.6, 0)}Z`,
      under: `M1 ${bottom + 0.4}Q${between(outer, c, (bottom - outer[1]) / (c[1] - outer[1]))} ${beside(outer, -0.4, 0.6)}`,
      lowLash: `M${between(outer, c, 0.36)}l3 1.6`,
      crease,
      fold: crease,
      closed: lid(0.94, `M${beside(outer, -3.5, 3.4)}l6.5 2M${beside(outer, -0.5, 0.4)}l6 0.4`),
      half: lid(0.4, `M${outer}l5.5 -3.6`),
      size: 0.6 + (0.4 * (bottom - top)) / open,
      lower: Math.max(0, top + 13.6) * 0.8,
    };
  };
const hers = eye(4, 27.6);
const his = eye(3, 21.2);

const bright = {
  under: 'M1 13.4Q11 13 15.6 5.4',
  crease: 'M-9 -20.4Q3 -25.6 16 -18',
  fold: 'M-9 -19.6Q2 -23.4 14 -18',
  lowLash: 'M13.4 9.2L16.4 11',
  closed: {
    cover: 'M-18 4Q-15 -20 2 -20.5Q17 -20 24 -10Q21 3 15.5 9Q9 15.5 0 15.5Q-11 15 -18 4Z',
    edge: 'M-14.5 5Q-5 13 4.5 12Q12 10.6 16.5 4',
    lashes: 'M13 8L19.5 10M16 4.6L22 5',
  },
  half: {
    cover: 'M-18 4Q-15 -20 2 -20.5Q17 -20 24 -10Q21 -2 17 -2.4Q9 -5.4 1.5 -5Q-8 -4.6 -14.5 3Z',
    edge: 'M-14.5 2Q-7 -5.4 1.8 -5.6Q10 -5.6 17.5 -2.4',
    lashes: 'M17 -3L22.5 -6.6',
  },
  size: 1,
  lower: 0,
};
export const eyeShapes = {
  woman: {
    bright: {
      ...bright,
      white:
        'M-14.4 4C-13.4 -7 -6 -14.6 2 -14.6C10.4 -14.6 16.2 -8 16.2 1C14.6 9 8.8 13 1.4 13C-6.6 13 -12 10 -14.4 4Z',
      lash: 'M-15.4 3.8C-14 -8.6 -6.8 -17.4 3 -17.4C11.6 -17.4 17.6 -12.8 19.8 -7.4Q23.8 -8.4 26.4 -12Q25.6 -3.6 17.8 0.8Q17 3.2 16 4.4C16.2 -4.8 11 -11.8 2.5 -12C-5.6 -12.2 -11.8 -6 -13.8 3.8Z',
    },
    round: hers([-15, 3], [-15, -25.6], [14.6, -26], [16.6, 2], [14, 20.6], [-11, 20.6], [23, -5]),
    almond: hers([-16, 4.6], [-9.6, -17.6], [9.4, -22], [18.4, -1.4], [13, 16.4], [-8, 17], [26, -10]),
    long: hers([-16.8, 3.4], [-9.6, -13.4], [9, -17.6], [20.6, -3], [15, 12], [-6.6, 13.8], [28, -10.6]),
    soft: hers([-15, 1], [-11.6, -20.4], [8, -18.6], [18.4, 7.6], [10, 17], [-9, 16.6], [24, 7.6]),
  },
  man: {
    bright: {
      ...bright,
      white:
        'M-14 3C-12 -5.6 -6 -10.6 2 -10.6C10 -10.6 15.6 -5.4 15.6 0.6C13.4 7.4 8.4 10.6 1.4 10.6C-6 10.6 -11.4 8 -14 3Z',
      lash: 'M-15.6 2.6C-13 -7 -6.4 -13.6 3 -13.6C12 -13.6 17.6 -7.6 20.4 -1.4C16 -3.6 14 -9 2.5 -9.4C-6 -9.4 -11.4 -4.6 -15.6 2.6Z',
    },
    round: his([-14, 2.4], [-13.6, -20.4], [13.6, -21], [16, 1.6], [13, 16], [-10, 16], [20, 0]),
    almond: his([-16, 3.4], [-9, -13.4], [9.4, -17], [18, -1], [13, 12.6], [-8, 13], [22.4, -3.4]),
    long: his([-17, 3.6], [-8, -9.4], [8, -13.6], [20, -3.4], [14.6, 9.4], [-7, 11], [25, -6.6]),
    soft: his([-14.8, 0.6], [-11, -15.8], [9, -14], [18, 5.4], [10, 12.6], [-9, 13], [21.8, 6]),
  },
} as const satisfies Record<string, Record<string, Eye>>;

export const browShapes = {
  woman: {
    arched: 'M10.4 -25C17 -29.8 29 -31 39.6 -21.8C30 -26.8 19 -26 11.4 -21.8Q9.2 -22.6 10.4 -25Z',
    fine: 'M10.6 -24.4C18 -30.8 30 -32 40 -22.2C30.6 -28.4 19.6 -28 11.6 -23Q9.8 -22.8 10.6 -24.4Z',
    straight: 'M9.6 -26.2Q24 -29.6 39 -25.4Q25 -25 10.6 -21.6Q8 -23.4 9.6 -26.2Z',
    full: 'M8.6 -26.4C17 -32.6 30 -34.4 41 -23C31 -27.4 20 -25.6 10 -20.4Q7 -22.4 8.6 -26.4Z',
  },
  man: {
    arched: 'M7.8 -15.4Q22 -23.6 41.6 -15.6Q29 -18.4 9.6 -10.4Q7.2 -11.6 7.8 -15.4Z',
    fine: 'M9 -15.6Q23 -24 40.6 -15Q27 -20 10 -12.4Q8 -13.2 9 -15.6Z',
    straight: 'M7.8 -17.6Q24 -21.4 41 -17.6Q26 -16.4 9 -12.4Q6.4 -14 7.8 -17.6Z',
    full: 'M7 -15.8Q22 -25 42.6 -15.4Q29.4 -17.8 9 -9.8Q6.2 -11.4 7 -15.8Z',
  },
} as const;

const noseShade = (skin: string, depth: number, opacity: number): string =>
  withAlpha(mix(mix(skin, '#ec8f7c', 0.42), '#b9594e', depth), opacity);
/** Shadow of the nose: invisible at the top, strongest at the tip. */
const bridge = (d: string, skin: string, opacity: number): string => {
  const [begin, end] = [0, opacity].map((share) => noseShade(skin, 0.5, share));
  return path(d, verticalGradient(begin!, `${end}@70`));
};

/** Noses by shape. All have their tip at the same height. */
export const noseShapes = {
  small: (skin) =>
    path('M2 25Q4.4 28.4 3 30Q0.8 31.2 -1.6 30.2Q2 29 2 25Z', noseShade(skin, 0.45, 0.8)) +
    ellipse(-0.2, 26.4, 1.4, 2, '#ffffffc8'),
  button: (skin) =>
    line('M-5.4 28Q-5 32 0 32Q5 32 5.4 28', noseShade(skin, 0.5, 0.85), 1.8) + ellipse(-1, 26.4, 2.6, 2.2, '#ffffffd0'),
  straight: (skin) =>
    bridge('M2.6 8Q4.6 20 6.4 27Q6 31.4 -1.6 31Q3 29 2.6 24Q1.6 16 2.6 8Z', skin, 0.78) +
    line('M-0.4 16V25.4', '#ffffffa8', 2),
  broad: (skin) =>
    line(
      'M-7.4 26.4Q-9 31.4 -4.4 31.6M-2.6 32Q0 33.6 2.6 32M7.4 26.4Q9 31.4 4.4 31.6',
      noseShade(skin, 0.55, 0.85),
      1.9,
    ) + ellipse(-1, 26, 3, 2.6, '#ffffffb8'),
  arched: (skin) =>
    bridge('M3 5Q9.4 14 7.6 24Q8 31.6 -1.4 32.4Q3.4 29.4 3.4 24Q5.6 15 3 5Z', skin, 0.82) +
    line('M0.6 12Q2.4 18 0.4 25.4', '#ffffff98', 2),
} as const satisfies Record<string, (skin: string) => string>;

/** Scale of the mouth in width and height, and its rotation in degrees. */
export const mouthShapes = {
  small: { wide: 1, high: 1, turn: 0 },
  wide: { wide: 1.42, high: 1.12, turn: 0 },
  full: { wide: 1.14, high: 1.46, turn: 0 },
  sly: { wide: 1.2, high: 1, turn: -11 },
} as const;

/** Blush on women's cheeks, by the outline of the face. */
export const blushes: Readonly<Record<keyof (typeof faceOutlines)['woman'], string>> = {
  heart:
    ellipse(33, 30, 17, 10.4, radialGradient('#ff7f86a8', '#ff8a8c4d@52', '#ff8a8c00')) +
    line('M27.6 31.4L29.6 28.2M32.4 32L34.4 28.8M37.2 31.4L39.2 28.2', '#f0747490', 1.2),
  oval: ellipse(
    36,
    27,
    18,
    8.6,
    radialGradient('#f8727ea0', '#ff8a8c4d@52', '#ff8a8c00'),
    'transform="rotate(-24 36 27)"',
  ),
  round: ellipse(35, 34, 14, 12, radialGradient('#ff6f7c9c', '#ff7f8662@60', '#ff8a8c00')),
  firm: ellipse(31, 28, 21, 8.4, radialGradient('#f77f749c', '#ff8a7c4d@52', '#ff8a8c00')),
};

const fleck = (skin: string, opacity: number): string => withAlpha(mix(skin, '#a8503f', 0.75), opacity);
export const faceMarks = {
  mole: () => circle(34, 25.4, 1.5, '#6d3538'),
  freckles: (skin) =>
    mirrorPair(
      drawEach(
        [
          [13, 24.6],
          [18.4, 27.4],
          [23, 25.2],
          [27.6, 28.6],
          [32.6, 26],
          [22, 31],
        ],
        ([x = 0, y = 0]) => circle(x, y, 1, fleck(skin, 0.6)),
      ),
    ),
  /** Laugh lines of older people. */
  years: (skin) => mirrorPair(line('M18 33.6Q22 37.4 21.8 42.4M43 17L46 19M42 20.6L44.4 23', fleck(skin, 0.32), 1.3)),
  /** Red stage make-up. */
  rouge: () => mirrorPair(ellipse(42, 5, 11, 14, radialGradient('#f0506ca0', '#f0506c58@50', '#f0506c00'))),
} as const satisfies Record<string, (skin: string) => string>;

type OfAll<Shapes extends { readonly woman: object }> = keyof Shapes['woman'];
export type FacialFeatures = readonly [
  outline: OfAll<typeof faceOutlines>,
  eyes: OfAll<typeof eyeShapes>,
  brows: OfAll<typeof browShapes>,
  nose: keyof typeof noseShapes,
  mouth: keyof typeof mouthShapes,
  ...marks: (keyof typeof faceMarks)[],
];
