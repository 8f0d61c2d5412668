import { blossom } from './ornaments';
import { gold, shadedPath, shadedRect } from './solids';
import {
  type Art,
  art,
  circle,
  clip,
  drawEach,
  ellipse,
  lighter,
  line,
  path,
  radialGradient,
  seededRandom,
} from './svg';

const SHELL = 'M70 10C104 10 126 66 126 104C126 142 102 164 70 164C38 164 14 142 14 104C14 66 36 10 70 10Z';

/** Shell colours from rank 1 to rank 5. */
const tints = ['#8fd6b4', '#7fbdf2', '#b79af0', '#f78a86', gold] as const;
const tintOf = (rank: number): string => tints[(rank + tints.length - 1) % tints.length]!;

const wave = (y: number): string => `M0 ${y}${'q10 -14 20 0t20 0'.repeat(4)}`;

const painted = (tint: string): string =>
  shadedPath(SHELL, tint, 90) +
  clip(
    path(SHELL, '#000'),
    line(wave(64), lighter(tint, 0.7), 9) +
      line(wave(134), lighter(tint, 0.7), 9) +
      line(wave(78), '#ffffff90', 3) +
      line(wave(120), '#ffffff90', 3) +
      drawEach([30, 70, 110], (x) => blossom(x, 99, 15, '#fffaf0', gold)),
  ) +
  line('M40 42Q48 26 60 22', '#ffffffd0', 7);

/** Painted egg in the colour of its rank (1 to 5), 140 x 176. */
export const egg = (rank: number): Art =>
  art(140, 176, ellipse(70, 164, 52, 10, radialGradient('#4a274060', '#4a274000')) + painted(tintOf(rank)));

const CRACK = 'L124 92L106 108L88 90L70 110L52 90L34 108L16 92L0 100';
const HALVES = { top: `M0 0H140V100${CRACK}Z`, bottom: `M0 176H140V100${CRACK}Z` } as const;

/** Upper or lower half of a broken eggshell, 140 x 176. The hatched pet or item is shown between the two halves. */
export const eggShell = (rank: number, half: keyof typeof HALVES): Art =>
  art(
    140,
    176,
    clip(path(HALVES[half], '#000'), painted(tintOf(rank))) +
      clip(path(SHELL, '#000'), line(`M140 100${CRACK}`, '#fff6e4', 6)),
  );

const STRAWS = ['#f6cf7c', '#e5ae57', '#ffe3a4', '#d1934a'] as const;

/** Back or front of a straw nest, 700 x 200. Views show eggs between the two pictures. */
export function nest(side: 'back' | 'front', isSmall: boolean): Art {
  const { between, pick } = seededRandom(`nest ${side}`);
  const isFront = side === 'front';
  const thick = isSmall ? 3 : 1;
  const straws = Array.from({ length: (isFront ? 170 : 90) / thick }, () => {
    const x = between(60, 640);
    // The nest's front edge curves down in the middle, its back edge curves up.
    const bend = ((x - 350) / 350) ** 2;
    const y = isFront ? between(66 - bend * 44, 176 - bend * 92) : between(52 + bend * 50, 116);
    const half = between(36, 80) * (isSmall ? 1.5 : 1);
    const tilt = between(-17, 17) - ((x - 350) / 350) * (isFront ? 26 : -16);
    const [left, right] = [Math.max(14, x - half), Math.min(686, x + half)];
    return line(`M${left} ${y - tilt}Q${x} ${y + 12} ${right} ${y + tilt}`, pick(STRAWS), between(5, 9) * thick);
  });
  const bowl = isFront
    ? path('M14 30Q350 128 686 30Q650 190 350 192Q50 190 14 30Z', '#c98a43')
    : path('M14 100Q350 8 686 100Q350 200 14 100Z', '#9c6433');
  return art(700, 200, bowl + straws.join(''));
}

/** Glow around a hatching egg, 240 x 240. */
export const eggGlow = (rank: number): Art =>
  art(
    240,
    240,
    circle(120, 120, 118, radialGradient('#fffdf0f0', `${lighter(tintOf(rank), 0.3)}c0@45`, `${tintOf(rank)}00`)),
  );

/** Background for an egg's factor, such as "X1.5", which multiplies the diamonds of a payment, 120 x 44. */
export const eggRateLabel = (rank: number): Art => art(120, 44, shadedRect(4, 4, 112, 34, 16, tintOf(rank)));
