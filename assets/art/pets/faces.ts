import {
  circle,
  clip,
  darker,
  drawEach,
  ellipse,
  group,
  lighter,
  line,
  mirrorPair,
  path,
  verticalGradient,
} from '../svg';
import type { Coat } from './furColours';

/** Draws a pet's eyes and cheeks, centred on the head at 0, 0. */
export type PetFace = (eyes: string) => string;

const cheeks = mirrorPair(ellipse(30, 15, 8, 5, '#ff7f8a70'));
const lash = '#4a2c3c';

const open = (eyes: string): string =>
  drawEach([-1, 1], (side) =>
    group(
      ellipse(0, 0, 8.6, 10.6, lash) +
        ellipse(0, 1, 7, 8.8, verticalGradient(darker(eyes, 0.45), `${eyes}@55`, lighter(eyes, 0.55))) +
        ellipse(0, 0, 3.6, 5, darker(eyes, 0.8)) +
        circle(-2.6, -4, 3.1, '#ffffff') +
        circle(2.8, 4, 1.5, '#ffffffd0'),
      { x: side * 20 },
    ),
  ) + cheeks;

export const petFaces = {
  bright: (eyes) => open(eyes),
  happy: () => mirrorPair(line('M12 2Q20 -9 28 2', lash, 3.4)) + cheeks,
  winking: (eyes) =>
    clip(path('M-60 -20H0V40H-60Z', '#000'), open(eyes)) +
    line('M12 1Q20 -8 28 1', lash, 3.4) +
    ellipse(30, 15, 8, 5, '#ff7f8a70'),
  lashed: (eyes) => open(eyes) + mirrorPair(line('M12 -6Q20 -14 29 -6L34 -9M30 -2L35 -3', lash, 2.6)),
} as const satisfies Record<string, PetFace>;

export const eyeColours = {
  amber: '#d98a2e',
  sky: '#4f9fe0',
  jade: '#3fae84',
  violet: '#8f6bd8',
  hazel: '#9a6238',
} as const;

/** Fur patterns of the head, clipped to its outline. The head reaches from x -48 to 48 and from y -39 to 41. */
export const markings = {
  plain: () => '',
  blaze: ({ belly }) => path('M0 -42Q-9 -12 -20 10Q-26 44 0 46Q26 44 20 10Q9 -12 0 -42Z', belly),
  patch: ({ mark }) => ellipse(22, -6, 20, 22, mark) + ellipse(-34, -32, 15, 12, mark),
  striped: ({ mark }) =>
    line('M0 -40V-24M-11 -38L-9 -26M11 -38L9 -26M-48 4L-37 6M-48 13L-38 13M48 4L37 6M48 13L38 13', mark, 4.4),
  masked: ({ mark, belly }) =>
    path('M-50 -12Q-20 -26 0 -8Q20 -26 50 -12Q52 14 26 16Q10 14 0 6Q-10 14 -26 16Q-52 14 -50 -12Z', mark) +
    ellipse(0, 26, 20, 15, belly),
  freckled: ({ mark }) =>
    drawEach(
      [
        [-14, -28],
        [0, -32],
        [14, -28],
        [-7, -20],
        [7, -20],
      ],
      ([x = 0, y = 0]) => circle(x, y, 2.8, mark),
    ),
} as const satisfies Record<string, (coat: Coat) => string>;
