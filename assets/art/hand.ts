import { type Art, art, circle, drawEach, group, line, path, stroke, verticalGradient } from './svg';

const edge = stroke('#c98a72', 3);
const hem = stroke('#b9474c', 3);

const fingers =
  path(
    'M-10 4C-12 -6 6 -10 8 0L14 40C20 32 32 34 33 42C42 36 52 42 52 50C62 46 70 54 69 64L66 96Q60 116 40 118L22 116Q6 110 -6 88L-18 66C-24 54 -8 48 -2 58L2 64Z',
    verticalGradient('#fff0e4', '#ffd9c2'),
    edge,
  ) +
  line('M33 44L35 62M52 52L52 68', '#e2a58c', 2.4) +
  path('M-7 3C-8 -4 4 -7 5 0L6 7Q0 10 -6 8Z', '#ffc3cb');

const sleeve =
  path('M8 112L74 92L112 176Q66 206 22 190Z', verticalGradient('#f58fa6', '#e2607c'), hem) +
  path('M8 112L74 92L80 106L12 127Z', '#fff6e6', hem) +
  drawEach([0, 72, 144, 216, 288], (turn) => group(circle(0, -8, 6, '#fff0f3'), { x: 58, y: 154, turn })) +
  circle(58, 154, 4, '#ffd36a');

/** Hand that shows players where to tap, 150 x 226. The fingertip is at 30, 16. */
export const pointingHand = (): Art => art(150, 226, group(fingers + sleeve, { x: 30, y: 20 }));
