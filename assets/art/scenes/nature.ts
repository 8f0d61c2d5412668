import { nightOnly } from '../light';
import { blossom } from '../ornaments';
import {
  type Art,
  art,
  circle,
  darker,
  drawEach,
  drawMany,
  ellipse,
  emissiveGradient,
  glow,
  group,
  lighter,
  mix,
  path,
  rect,
  type SeededRandom,
  seededRandom,
  stroke,
  verticalGradient,
} from '../svg';
import { distantHouse } from './houses';

/** Height of scene backgrounds, for the tallest phones. Short screens crop `sceneTop` pixels at top and bottom. */
export const sceneHeight = 1624;
/** Upper edge (y) of the area that all screens show in a scene background. Short screens crop the rest. */
export const sceneTop = 145;

/** Cloud. Don't use opacity: the renderer can't fade groups outside the picture, such as clouds on the next tile. */
export const cloud = (x: number, y: number, size: number, light = '#fafcfe', low = '#fbe9ec'): string =>
  group(
    ellipse(0, 0, 74, 24, light) +
      circle(-30, -14, 26, light) +
      circle(8, -26, 36, light) +
      circle(42, -10, 24, light) +
      ellipse(4, 14, 56, 8, low),
    { x, y, scale: size },
  );

/** Tree that stands at `x`, `y`. `bloom` is the colour of its blossoms; "" for none. */
export const tree = (x: number, y: number, size: number, leaf = '#86c58a', bloom = ''): string =>
  group(
    ellipse(0, 2, 44, 8, '#4a274030') +
      path('M-7 0L-4 -60H4L7 0Z', verticalGradient('#b98a6c', '#8f6450')) +
      circle(-26, -74, 30, darker(leaf, 0.08)) +
      circle(28, -72, 29, darker(leaf, 0.12)) +
      circle(0, -100, 38, verticalGradient(lighter(leaf, 0.35), leaf)) +
      circle(-18, -78, 24, lighter(leaf, 0.12)) +
      (bloom
        ? drawEach(
            [
              [-30, -86],
              [-10, -116],
              [18, -96],
              [34, -76],
              [-4, -80],
              [6, -128],
              [-40, -66],
            ],
            ([bx = 0, by = 0], i) => blossom(bx, by, 9 + (i % 3) * 2, i % 3 ? bloom : '#fff'),
          )
        : ''),
    { x, y, scale: size },
  );

/** Chain of hills up to `height` above `y`. Fills the scene below them. */
export const hills = (width: number, y: number, height: number, tint: string, seed: string): string => {
  const roll = seededRandom(seed);
  let d = `M0 ${y}`;
  for (let x = 0; x < width; x += 170)
    d += `Q${x + 85} ${y - height * roll.between(0.5, 1)} ${x + 170} ${y - roll.between(0, height * 0.2)}`;
  return path(`${d}V${sceneHeight}H0Z`, verticalGradient(lighter(tint, 0.3), tint));
};

const stars = (width: number): string => {
  const roll = seededRandom('stars');
  return drawMany(Math.round(width / 9), () =>
    circle(roll.between(0, width), roll.between(10, 620), roll.between(0.8, 2.4), emissiveGradient('#fff8dcd0')),
  );
};

/** Draws a sky. It looks like day until `applyLight` makes it dark, with stars and a moon. */
export const daySky = (width: number, warm = false): string =>
  rect(
    0,
    0,
    width,
    sceneHeight,
    0,
    warm
      ? verticalGradient('#8fb6ea', '#f7b9c6@34', '#ffe2bd@56', '#fff3dc')
      : verticalGradient('#7cc6ee', '#b9e4f4@26', '#fff0d8@48', '#ffe4c8'),
  ) +
  nightOnly(
    rect(
      0,
      0,
      width,
      sceneHeight,
      0,
      emissiveGradient('#3f4189', '#7a5ba6@20', '#d9849f@36', '#ffc08e@46', '#8a5a86@60'),
    ) +
      stars(width) +
      group(
        circle(0, 0, 120, glow('#fff3c070', '#fff3c000')) + circle(0, 0, 38, emissiveGradient('#fffbe6', '#ffe6a6')),
        {
          x: width * 0.42,
          y: sceneTop + 110,
        },
      ),
  );

interface Water {
  readonly left?: number;
  readonly right: number;
  readonly top: number;
  readonly bottom: number;
  /** Minimum and maximum length of a ripple. */
  readonly length?: readonly [number, number];
}

/** Path data for short horizontal strokes of light on water. */
export const ripples = (
  roll: SeededRandom,
  count: number,
  { left = 0, right, top, bottom, length = [20, 70] }: Water,
): string =>
  drawMany(count, () => {
    const [x, y, long] = [roll.between(left, right), roll.between(top, bottom), roll.between(...length)];
    return `M${x.toFixed(0)} ${y.toFixed(0)}h${long.toFixed(0)}`;
  });

/** Row of distant houses that stand on `base`. */
export const skyline = (width: number, base: number, tint: string, seed: string): string => {
  const roll = seededRandom(seed);
  let towns = '';
  for (let x = -20; x < width; ) {
    const w = roll.between(60, 110);
    const h = roll.between(90, 230);
    towns += group(distantHouse(w, h, tint, mix(tint, '#e58a8a', 0.35)), { x, y: base - h });
    x += w + roll.between(-6, 16);
  }
  return towns;
};

export const PETAL_SHAPE = 'M0 -9Q9 -4 4 6Q0 10 -4 6Q-9 -4 0 -9Z';

export const petal = (tint: string): Art => art(28, 28, group(path(PETAL_SHAPE, tint), { x: 14, y: 14, scale: 1.3 }));

export const petalsInAir = (width: number, height: number, count: number, seed: string): string => {
  const roll = seededRandom(seed);
  return drawMany(count, () =>
    group(path(PETAL_SHAPE, roll.pick(['#ffc3cb', '#ffdfe0', '#f9a5b2'])), {
      x: roll.between(0, width),
      y: roll.between(0, height),
      turn: roll.between(0, 360),
      scale: roll.between(0.6, 1.5),
      opacity: 0.85,
    }),
  );
};

/** Three stepping stones in a pond, since views place a person at three different heights. */
export const steppingStones = drawEach(
  [
    [840, 68],
    [960, 90],
    [1106, 116],
  ],
  ([y = 0, r = 0]) =>
    ellipse(372, y + r * 0.16, r, r * 0.3, '#2f6f8680') +
    ellipse(372, y, r, r * 0.3, verticalGradient('#f3ecec', '#cbbfc9'), stroke('#a596a8', 3)),
);
