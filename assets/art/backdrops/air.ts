import { blossom } from '../ornaments';
import { cloud, PETAL_SHAPE, sceneHeight, sceneTop } from '../scenes/nature';
import {
  circle,
  drawEach,
  drawMany,
  ellipse,
  emissiveGradient,
  glow,
  group,
  line,
  path,
  rect,
  seededRandom,
  withAlpha,
} from '../svg';

const WIDTH = 750;

/** Sky gradient. It's emissive, so that night shading doesn't darken it. */
const sky = (...stops: string[]): string => rect(0, 0, WIDTH, sceneHeight, 0, emissiveGradient(...stops));
const orb = (x: number, y: number, r: number, tint: string, halo: string): string =>
  circle(x, y, r * 5, glow(withAlpha(halo, 0.75), withAlpha(halo, 0))) +
  circle(x, y, r, emissiveGradient('#fffdf2', tint));

const clouds = (light: string, low: string): string =>
  drawEach(
    [
      [120, 130, 1.3],
      [400, 236, 0.9],
      [716, 30, 1],
    ],
    ([x = 0, y = 0, size = 1]) => cloud(x, sceneTop + y, size, emissiveGradient(light), emissiveGradient(low)),
  );

const starry = (): string => {
  const roll = seededRandom('starry');
  return drawMany(90, () =>
    circle(roll.between(0, WIDTH), roll.between(10, 640), roll.between(0.9, 2.6), emissiveGradient('#fff8dcd8')),
  );
};

/** SVG of the sky for each time of day, with clouds and the sun or moon. */
export const skies = {
  morning:
    sky('#9fc4f0', '#f6cbd6@26', '#ffe3c2@44', '#fff4e0') +
    orb(560, 560, 54, '#ffe9a8', '#fff2c0') +
    clouds('#fffaf6', '#ffdcd4'),
  noon:
    sky('#5fb6ec', '#a9def5@28', '#e6f4ee@48', '#fff3dc') +
    orb(610, 250, 46, '#fff0a8', '#fff8d0') +
    clouds('#ffffff', '#e4eef8'),
  evening:
    sky('#5d58a8', '#b070ae@20', '#f2918f@36', '#ffc98e@48', '#ffe3b0') +
    orb(180, 600, 62, '#ffcf7a', '#ffd28a') +
    clouds('#f9b3b6', '#c886b4'),
  night:
    sky('#1f2766', '#41479a@30', '#7c68b4@48', '#b98ab4') +
    starry() +
    orb(570, 250, 44, '#ffeeb4', '#fff0c0') +
    clouds('#5f62aa', '#4a4a92'),
} as const;

const scattered = (
  seed: string,
  count: number,
  draw: (x: number, y: number, size: number, turn: number) => string,
): string => {
  const roll = seededRandom(seed);
  return drawMany(count, () =>
    draw(
      roll.between(10, WIDTH - 10),
      roll.between(30, sceneHeight - 30),
      roll.between(0.6, 1.6),
      roll.between(0, 360),
    ),
  );
};

/** Weather in a background: colours of the plants, and an SVG of what falls or floats in the air, such as snow. */
export interface Weather {
  readonly leaf: string;
  readonly grass: string;
  /** Colour of blossoms; empty if nothing blooms. */
  readonly bloom: string;
  readonly air: string;
}

const petals = (tints: readonly string[], seed: string): string =>
  scattered(seed, 46, (x, y, size, turn) =>
    group(path(PETAL_SHAPE, emissiveGradient(tints[Math.floor(turn) % tints.length] ?? '#fff')), {
      x,
      y,
      turn,
      scale: size * 1.5,
    }),
  );

export const weathers = {
  clear: { leaf: '#7fc58c', grass: '#a9dba0', bloom: '#fff3ea', air: '' },
  blossom: {
    leaf: '#97d19a',
    grass: '#b6e0a6',
    bloom: '#f9a5b6',
    air: petals(['#ffc3cbe0', '#ffdfe0e0', '#f9a5b2e0'], 'spring'),
  },
  rain: {
    leaf: '#63b08c',
    grass: '#8cc9a0',
    bloom: '#c2aaf0',
    air:
      rect(0, 0, WIDTH, sceneHeight, 0, emissiveGradient('#6f8fb850', '#a9c2d420')) +
      scattered('rain', 120, (x, y, size) =>
        line(`M${x.toFixed(0)} ${y.toFixed(0)}l-${(size * 9).toFixed(0)} ${(size * 44).toFixed(0)}`, '#ffffff70', 2.4),
      ),
  },
  autumn: {
    leaf: '#f0a04e',
    grass: '#dfcf8c',
    bloom: '#f9cf6a',
    air: petals(['#f58a4ae0', '#fbc04ee0', '#e0604ae0'], 'autumn'),
  },
  snow: {
    leaf: '#c9dcec',
    grass: '#eef3fa',
    bloom: '#f2607a',
    air: scattered('snow', 110, (x, y, size) => circle(x, y, size * 4.4, '#ffffffd0')),
  },
  wishes: {
    leaf: '#72bd92',
    grass: '#9fd4a4',
    bloom: '#ffd98c',
    air: scattered('wishes', 13, (x, y, size) =>
      group(
        circle(0, 0, 60, glow('#ffc46a80', '#ffb05a00')) +
          path('M-16 -20Q0 -30 16 -20L12 18H-12Z', emissiveGradient('#ffe3a0', '#f98a4e')) +
          ellipse(0, 18, 12, 4, emissiveGradient('#fff6cc')) +
          blossom(0, -3, 8, '#fff3d0b0', '#fff3d0'),
        { x, y: y * 0.55, scale: size * 0.9 },
      ),
    ),
  },
} as const satisfies Record<string, Weather>;
