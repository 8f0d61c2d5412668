import { curveThrough, type Point } from '../curves';
import { drawEach, line, path, stroke, verticalGradient } from '../svg';

const silk = verticalGradient('#fffdfb', '#fff1ec@60', '#fbdcd8');
const hemmed = stroke('#dfa9a6', 1.6);
const RIBBON = '#f2a0a8';
const laced = (d: string): string => line(d, '#ffffff', 7, 'stroke-dasharray="0.1 7.4"') + line(d, '#f6c3c6', 2);

/** Undergarment of the dress-up figure, visible until the player chooses clothes. */
export const chemise = {
  top:
    line('M-42 136L-36 99M42 136L36 99', '#dfa9a6', 5) +
    line('M-42 136L-36 99M42 136L36 99', RIBBON, 3) +
    path(
      'M-47 133Q-25 119 0 139Q25 119 47 133C55 147 56 158 53 172C49 190 43 202 42 222H-42C-43 202 -49 190 -53 172C-56 158 -55 147 -47 133Z',
      silk,
      hemmed,
    ) +
    line('M-30 178Q-26 198 -27 218M30 178Q26 198 27 218M-10 182V218M11 182V218', '#eec3bf80', 2.4) +
    laced('M-47 134Q-25 120 0 140Q25 120 47 134') +
    line('M-52 173Q0 187 52 173', RIBBON, 5),
  skirt:
    path(
      `M-41 208C-52 250 -76 300 -88 372${curveThrough([-88, -72, -54, -36, -18, 0, 18, 36, 54, 72, 88].map((x, i): Point => [x, (i % 2 ? 383 : 375) + (1 - (x / 88) ** 2) * 9]))}C76 300 52 250 41 208Z`,
      silk,
      hemmed,
    ) +
    drawEach([-62, -36, -12, 14, 38, 62], (x) =>
      line(`M${x * 0.5} 232Q${x * 0.74} 300 ${x * 1.1} 374`, '#eec3bf80', 3),
    ) +
    laced(`M-85 364Q0 390 85 364`),
};
