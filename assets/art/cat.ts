import { blossom } from './ornaments';
import { drawEach, ellipse, line, path, rect, stroke, verticalGradient, withAlpha } from './svg';

/** Sleeping cat on a cushion, 240 x 170. Shown when a list is empty. */
export function sleepingCat(): string {
  const edge = stroke('#9a5c46', 4);
  const fur = verticalGradient('#fff3df', '#ffdcae@55', '#f6b877');
  const stripe = (d: string): string => line(d, '#e89a56', 7);
  return (
    ellipse(120, 156, 108, 12, withAlpha('#4a2740', 0.14)) +
    rect(18, 112, 204, 46, 23, '#b9474c') +
    rect(18, 106, 204, 44, 22, verticalGradient('#ffb0a4', '#f47a78@45', '#e2606a')) +
    rect(30, 111, 180, 12, 6, '#ffffff50') +
    drawEach([34, 206], (x) => blossom(x, 130, 13, '#fff1ee', '#ffc34d')) +
    // Body
    path('M58 118C44 74 84 38 136 40C188 42 218 78 206 116C202 130 68 132 58 118Z', fur, edge) +
    stripe('M128 46Q134 58 130 70M150 48Q158 60 156 74M172 58Q182 68 182 82') +
    // Tail, curled around the body
    line('M200 108C196 130 150 132 112 124', '#9a5c46', 27) +
    line('M200 108C196 130 150 132 112 124', '#f9c083', 19.5) +
    line('M122 126L112 124', '#fff3df', 18) +
    // Head on the paws
    path('M36 92L38 50L66 66Q80 61 94 66L120 52L122 92Q122 126 79 126Q36 126 36 92Z', fur, edge) +
    path('M44 74L46 62L58 69ZM114 74L112 63L101 69Z', '#ff9db1') +
    stripe('M79 70V80M67 72L69 80M91 72L89 80') +
    line('M54 98Q61 105 68 98M90 98Q97 105 104 98', '#6b3d3a', 4) +
    path('M74 106H84L79 111Z', '#f47a78') +
    line('M79 111Q74 117 69 113M79 111Q84 117 89 113', '#6b3d3a', 2.6) +
    ellipse(52, 109, 8, 4.6, '#ff8f8a70') +
    ellipse(106, 109, 8, 4.6, '#ff8f8a70') +
    line('M128 34H142L128 50H142', withAlpha('#a58ae0', 0.9), 5) +
    line('M150 12H160L150 23H160', withAlpha('#a58ae0', 0.6), 4)
  );
}
