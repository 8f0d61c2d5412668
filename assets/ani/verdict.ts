import type { AniFile, AniKey, AniLayer } from '#engine/ani/frames';

export const MAGNOLIA_PICTURE = 'effect/dress/magnolia.png';
export const RIPPLE_PICTURE = 'effect/dress/ripple.png';
const LIGHT = 'effect/dress/light.png';

const layer = (picture: string, keys: readonly AniKey[]): AniLayer => ({ picture, anchorX: 0.5, anchorY: 0.5, keys });
const sized = (size: number): { scaleX: number; scaleY: number } => ({ scaleX: size, scaleY: size });

/** Point on a circle around 0, 0. `turn` is a share of the full circle. */
const around = (turn: number, radius: number): { x: number; y: number } => ({
  x: Math.round(Math.cos(turn * 2 * Math.PI) * radius),
  y: Math.round(Math.sin(turn * 2 * Math.PI) * radius),
});

const many = (count: number, make: (turn: number, index: number) => AniLayer): AniLayer[] =>
  Array.from({ length: count }, (_, index) => make(index / count, index));

/** A light that appears where a score bubble disappears, and rises. */
const rising: AniFile = {
  frames: 10,
  layers: [
    layer(LIGHT, [
      { f: 0, y: 0, ...sized(0.3), alpha: 0, ease: 'quadOut' },
      { f: 3, y: 0, ...sized(0.5), alpha: 1, ease: 'quadIn' },
      { f: 9, y: -60, ...sized(0.15), alpha: 0 },
    ]),
  ],
};

/** Lights that fly together and merge into a single one, after all score bubbles have turned into lights. */
const gathering: AniFile = {
  frames: 12,
  layers: [
    ...many(9, (turn, index) =>
      layer(LIGHT, [
        { f: 0, ...around(turn, 300), ...sized(0.3), alpha: 0, ease: 'quadIn' },
        { f: 2 + (index % 3), ...around(turn + 0.06, 260), ...sized(0.4), alpha: 1, ease: 'quadIn' },
        { f: 9, ...around(turn + 0.3, 6), ...sized(0.2), alpha: 1 },
        { f: 11, ...sized(0), alpha: 0 },
      ]),
    ),
    layer(LIGHT, [
      { f: 0, ...sized(0), alpha: 0 },
      { f: 7, ...sized(0.2), alpha: 0, ease: 'quadIn' },
      { f: 11, ...sized(1.2), alpha: 1 },
    ]),
  ],
};

const water: AniFile = {
  frames: 16,
  layers: [0, 3, 6].map((f) =>
    layer(RIPPLE_PICTURE, [
      { f: 0, ...sized(0.2), alpha: 0 },
      { f, ...sized(0.2), alpha: 0, ease: 'quadOut' },
      { f: f + 2, ...sized(0.5), alpha: 0.9, ease: 'quadOut' },
      { f: f + 9, ...sized(1.6), alpha: 0 },
    ]),
  ),
};

/** Flash after the lights have merged. The more stars the player won, the larger the flash. */
const burst = (stars: number): AniFile => ({
  frames: 14,
  layers: [
    layer(LIGHT, [
      { f: 0, ...sized(1.2), alpha: 1, ease: 'quadOut' },
      { f: 13, ...sized(2 + stars), alpha: 0 },
    ]),
    ...many(6 + 4 * stars, (turn) =>
      layer(LIGHT, [
        { f: 0, ...sized(0.3), alpha: 1, ease: 'quadOut' },
        { f: 13, ...around(turn, 180 + 60 * stars), ...sized(0.05), alpha: 0 },
      ]),
    ),
  ],
});

/** Lights that keep rising through the magnolia tree on the result screen of an outfit contest. */
const shining = (stars: number): AniFile => ({
  frames: 48,
  layers: many(4 * stars, (turn, index) => {
    const x = Math.round(Math.sin(index * 2.4) * 260);
    const from = Math.round(turn * 24);
    return layer(LIGHT, [
      { f: 0, x, y: 180, ...sized(0.16), alpha: 0 },
      { f: from, x, y: 180, alpha: 0, ease: 'linear' },
      { f: from + 10, x: x + 14, y: 40, alpha: 0.9, ease: 'linear' },
      { f: from + 23, x: x - 10, y: -180, alpha: 0 },
    ]);
  }),
});

const flower = (turn: number): AniFile => ({
  frames: 12,
  layers: [
    layer(LIGHT, [
      { f: 0, ...sized(0.2), alpha: 0.9, ease: 'quadOut' },
      { f: 11, ...sized(1.3), alpha: 0.45 },
    ]),
    layer(MAGNOLIA_PICTURE, [
      { f: 0, ...sized(0), rotation: turn - 70, alpha: 0, ease: 'quadOut' },
      { f: 7, ...sized(0.98), rotation: turn + 6, alpha: 1, ease: 'quadOut' },
      { f: 11, ...sized(0.86), rotation: turn, alpha: 1 },
    ]),
  ],
});

const glint: AniFile = {
  frames: 20,
  layers: [
    layer(LIGHT, [
      { f: 0, x: 34, y: 30, ...sized(0), alpha: 0, ease: 'quadOut' },
      { f: 6, ...sized(0.34), alpha: 0.9, ease: 'quadIn' },
      { f: 14, x: 56, y: 18, ...sized(0), alpha: 0 },
    ]),
  ],
};

const shows: Readonly<Record<string, AniFile>> = {
  water,
  juqi1: rising,
  juqi2: gathering,
  qipaoliuguang: glint,
  ...Object.fromEntries(
    [1, 2, 3].flatMap((stars) => [
      [`shuzifaguang${stars}`, burst(stars)],
      [`shuziliuguang${stars}`, shining(stars)],
      [`yulanhua${stars}`, flower(stars * 24 - 48)],
    ]),
  ),
};

/** Animations of the contest result view, by resource path. */
export const contestResultAnis: Readonly<Record<string, AniFile>> = Object.fromEntries(
  Object.entries(shows).map(([name, file]) => [`ani/dress/score/${name}.ani`, file]),
);
