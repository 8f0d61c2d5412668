import { headParts, lookOf } from './head';
import { type Art, art, darker, dice, ellipse, group, lighter, line, path, stroke, vertical } from './svg';

/** A small passer-by, 72 x 112 with the feet at 36, 105; `step` 0 to 3 are the pictures of a walk. */
export function walker(seed: string | number, step = 0): Art {
  const look = lookOf(seed);
  const roll = dice(`walker ${seed}`);
  const tint = roll.pick(['#ee6f74', '#5fb6a4', '#8f7bd6', '#5a93d8', '#f5b04c', '#f7a6b4', '#b9577f']);
  const { behind, face, before } = headParts(look);
  const swing = [0, 7, 0, -7][step % 4] ?? 0;
  const bob = step % 2 ? 1.5 : 0;
  const leg = (x: number, reach: number): string =>
    line(`M${x} 74L${x + reach} 87`, look.man ? darker(tint, 0.35) : look.skin, 6) +
    ellipse(x + reach + 1.5, 89, 5, 3.2, '#7a4a48');
  const body = look.man
    ? path('M20 50Q32 46 44 50L46 76H18Z', vertical(lighter(tint, 0.3), tint), stroke(darker(tint, 0.35), 1.4))
    : path(
        'M23 50Q32 46 41 50L44 58L52 78Q32 84 12 78L20 58Z',
        vertical(lighter(tint, 0.35), tint),
        stroke(darker(tint, 0.35), 1.4),
      );
  const arm = (x: number, reach: number): string =>
    line(`M${x} 53L${x + reach} 66`, lighter(tint, 0.15), 6) +
    line(`M${x + reach} 66L${x + reach * 1.1} 69`, look.skin, 5);
  const head = (drawing: string): string => group(drawing, { x: 33, y: 28, scale: 0.29 });
  return art(
    72,
    112,
    ellipse(36, 105, 19, 4, '#4a274040') +
      group(
        head(behind) +
          leg(28, -swing) +
          leg(36, swing) +
          arm(22, swing * 0.8) +
          body +
          arm(42, -swing * 0.8) +
          head(face + before),
        { x: 4, y: 14 + bob },
      ),
  );
}
