import { blossom } from './ornaments';
import { gold, slab, solid } from './solids';
import { type Art, art, clip, ellipse, lighter, line, path, radial } from './svg';

const SHELL = 'M70 10C104 10 126 66 126 104C126 142 102 164 70 164C38 164 14 142 14 104C14 66 36 10 70 10Z';

/** From the plainest to the golden one. */
const tints = ['#8fd6b4', '#7fbdf2', '#b79af0', '#f78a86', gold] as const;
const tintOf = (rank: number): string => tints[(rank + tints.length - 1) % tints.length]!;

const wave = (y: number): string => `M0 ${y}${'q10 -14 20 0t20 0'.repeat(4)}`;

/** An egg with bands and blossoms, 140 x 176. The better it is, the richer its colour. */
export function egg(rank: number): Art {
  const tint = tintOf(rank);
  return art(
    140,
    176,
    ellipse(70, 164, 52, 10, radial('#4a274060', '#4a274000')) +
      solid(SHELL, tint, 90) +
      clip(
        path(SHELL, '#000'),
        line(wave(64), lighter(tint, 0.7), 9) +
          line(wave(134), lighter(tint, 0.7), 9) +
          line(wave(78), '#ffffff90', 3) +
          line(wave(120), '#ffffff90', 3) +
          [30, 70, 110].map((x) => blossom(x, 99, 15, '#fffaf0', gold)).join(''),
      ) +
      line('M40 42Q48 26 60 22', '#ffffffd0', 7),
  );
}

/** What its rate is written on, 120 x 44. */
export const eggLabel = (rank: number): Art => art(120, 44, slab(4, 4, 112, 34, 16, tintOf(rank)));
