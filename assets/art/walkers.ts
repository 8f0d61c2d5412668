import { headParts, lookOf } from './head';
import {
  type Art,
  art,
  circle,
  darker,
  dice,
  ellipse,
  group,
  lighter,
  line,
  path,
  rect,
  stroke,
  vertical,
} from './svg';

/** A small passer-by, 72 x 112 with the feet at 36, 105; `step` 0 to 3 are the pictures of a walk. */
export function walker(seed: string | number, step = 0): Art {
  const look = lookOf(seed);
  const roll = dice(`walker ${seed}`);
  // She who the street belongs to always wears the same.
  const own = seed === 'owner' ? '#ee6f74' : undefined;
  const tint = own ?? roll.pick(['#ee6f74', '#5fb6a4', '#8f7bd6', '#5a93d8', '#f5b04c', '#f7a6b4', '#b9577f']);
  const trim = roll.pick(['#fff6e6', '#ffe3b0', '#ffe0ea']);
  const { behind, face, before } = headParts(look);
  const swing = [0, 7, 0, -7][step % 4] ?? 0;
  const bob = step % 2 ? 1.5 : 0;
  const edge = stroke(darker(tint, 0.4), 1.3);
  const cloth = vertical(lighter(tint, 0.3), tint);
  const leg = (x: number, reach: number): string =>
    line(`M${x} 74L${x + reach} 87`, look.man ? darker(tint, 0.4) : look.skin, 6) +
    ellipse(x + reach + 1.5, 89, 5, 3.2, '#7a4a48');
  const arm = (side: number, reach: number): string => {
    const [x, y, hand] = [33 + side * 8.4, 53, 33 + side * 12.6 + reach * 0.7];
    return (
      line(`M${x} ${y}L${hand} 64`, darker(tint, 0.4), 8.4) +
      circle(hand + reach * 0.12, 67, 2.9, look.skin) +
      line(`M${x} ${y}L${hand} 64`, lighter(tint, 0.16), 6)
    );
  };
  const collar = path('M27 49.4L33 55L39 49.4L36 47.4H30Z', trim, stroke(darker(trim, 0.25), 0.8));
  const dress = look.man
    ? path('M24 50Q33 46.6 42 50L43.6 74Q33 77.4 22.4 74Z', cloth, edge) +
      line('M33 55V74', trim, 1.6) +
      rect(22.6, 62, 20.8, 3.6, 1.6, darker(tint, 0.35))
    : path(
        'M26 59C20 64 15 70 12.6 77Q17 81.4 22.6 78.6Q27.6 82.4 33 79.2Q38.4 82.4 43.4 78.6Q49 81.4 53.4 77C51 70 46 64 40 59Z',
        cloth,
        edge,
      ) +
      line('M14.6 74.6Q33 80 51.4 74.6', trim, 1.9) +
      path('M25.4 50Q33 46.8 40.6 50L40 60.6H26Z', lighter(tint, 0.14), edge) +
      rect(25, 58, 16, 4, 1.8, trim, stroke(darker(trim, 0.3), 0.8));
  const head = (drawing: string): string => group(drawing, { x: 33, y: 28, scale: 0.28 });
  return art(
    72,
    112,
    ellipse(36, 105, 19, 4, '#4a274040') +
      group(
        head(behind) +
          arm(1, -swing) +
          leg(28.6, -swing) +
          leg(36.6, swing) +
          rect(30.4, 43, 5.2, 7, 2, darker(look.skin, 0.08)) +
          dress +
          collar +
          arm(-1, swing) +
          head(face + before),
        { x: 4, y: 14 + bob },
      ),
  );
}
