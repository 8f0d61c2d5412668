import { starShape } from './kit';
import { blossom } from './ornaments';
import { shadedPath } from './solids';
import { circle, darker, drawMany, ellipse, group, lighter, line, path } from './svg';

/** Small symbol that decorates emblems, posters and vehicles: about 40 wide, centred at 0, 0. */
export type Motif = (tint: string) => string;

const turned = (count: number, draw: (index: number) => string): string =>
  drawMany(count, (i) => group(draw(i), { turn: (i * 360) / count }));

/** Small symbols that decorate emblems, posters, vehicles and other objects. */
export const motifs = {
  blossom: (tint) => blossom(0, 0, 21, tint, lighter(tint, 0.7)),
  moon: (tint) => shadedPath('M7 -18Q-14 -15 -13 3Q-10 20 12 17Q-3 10 -3 -2Q-3 -13 7 -18Z', tint, 18),
  star: (tint) => shadedPath(starShape(0, 1, 20), tint, 22),
  heart: (tint) => shadedPath('M0 17L-16 0Q-20 -12 -10 -16Q-3 -17 0 -9Q3 -17 10 -16Q20 -12 16 0Z', tint, 24),
  lotus: (tint) =>
    shadedPath('M-4 14Q-22 10 -20 -6Q-8 -4 -2 12ZM4 14Q22 10 20 -6Q8 -4 2 12Z', darker(tint, 0.08), 12) +
    shadedPath('M0 15Q-13 8 -10 -10Q-3 -6 0 -18Q3 -6 10 -10Q13 8 0 15Z', tint, 20),
  butterfly: (tint) =>
    shadedPath(
      'M-2 2Q-10 -18 -19 -13Q-21 0 -8 3Q-17 6 -12 15Q-4 17 -2 4ZM2 2Q10 -18 19 -13Q21 0 8 3Q17 6 12 15Q4 17 2 4Z',
      tint,
      16,
    ) + line('M0 -8V11M0 -8L-5 -15M0 -8L5 -15', darker(tint, 0.5), 2.2),
  cloud: (tint) =>
    shadedPath('M-13 11Q-21 10 -19 2Q-16 -4 -10 -2Q-10 -13 0 -13Q9 -13 10 -4Q19 -5 19 4Q18 11 11 11Z', tint, 22) +
    line('M-6 4Q-6 -4 1 -4Q6 -3 5 2Q3 5 0 3', lighter(tint, 0.7), 2.4),
  sun: (tint) => turned(8, () => path('M-4 -11L0 -20L4 -11Z', tint)) + circle(0, 0, 10, lighter(tint, 0.3)),
  leaf: (tint) =>
    shadedPath('M-14 15Q-20 -12 16 -17Q18 14 -10 13Z', tint, 22) + line('M-14 16Q-4 4 7 -7', darker(tint, 0.4), 2.2),
  coin: (tint) =>
    circle(0, 0, 18, lighter(tint, 0.2)) +
    circle(0, 0, 13.5, 'none', `stroke="${lighter(tint, 0.75)}" stroke-width="2.4"`) +
    path('M-5 -5H5V5H-5Z', darker(tint, 0.4)),
  fish: (tint) =>
    shadedPath('M10 0L20 -11V11Z', lighter(tint, 0.25), 12) +
    shadedPath('M-19 0Q-6 -17 12 -1V1Q-6 17 -19 0Z', tint, 18) +
    ellipse(-10, -2.4, 2, 2.4, '#5b3437'),
} as const satisfies Record<string, Motif>;
