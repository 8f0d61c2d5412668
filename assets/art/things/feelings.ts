/*
 * Draws three status icons as SVG markup, straight in the 100 x 100 frame and from back to front.
 * The letter Z over the tired face is stroked twice along the same path, 8 wide in white and then
 * 4.6 in blue, which leaves a white edge of 1.7 on each side.
 */
import { shadedCircle, shadedPath, shine } from '../solids';
import { ellipse, line, path } from '../svg';

/**
 * Placed evenly about x = 50, so they fit the face of `mood`. The face of `fatigue` is centred at
 * x = 46 and has its own pair at 23 and 69.
 */
const cheeks = ellipse(25, 60, 7, 4.6, '#f58f7ca0') + ellipse(75, 60, 7, 4.6, '#f58f7ca0');

/** Icons of the player's mood, fatigue and passion, which change by acting and resting in the theatre. */
export const feelings = {
  mood:
    shadedCircle(50, 50, 42, '#ffcf4a') +
    line('M27 46Q34 36 41 46M59 46Q66 36 73 46', '#7a4a2a', 5) +
    path('M30 58H70Q66 80 50 80Q34 80 30 58Z', '#b8473c') +
    path('M38 72Q50 66 62 72Q58 79 50 79Q42 79 38 72Z', '#ff9a8c') +
    cheeks,
  fatigue:
    shadedCircle(46, 56, 38, '#a9bce8') +
    line('M24 54Q31 60 38 54M54 54Q61 60 68 54', '#4a4a7c', 5) +
    ellipse(46, 74, 7, 5.4, '#5f5f98') +
    ellipse(23, 66, 6, 4, '#e6a0c080') +
    ellipse(69, 66, 6, 4, '#e6a0c080') +
    line('M68 8H84L68 24H84', '#ffffff', 8) +
    line('M68 8H84L68 24H84', '#5f6fc0', 4.6) +
    line('M86 32H95L86 41H95', '#5f6fc0', 3.4),
  passion:
    shadedPath('M54 4Q88 30 84 62Q80 94 50 94Q18 94 16 62Q16 44 30 30Q32 44 40 46Q38 22 54 4Z', '#f2603c') +
    shadedPath('M52 40Q72 56 68 74Q64 90 50 90Q34 90 32 72Q32 62 42 56Q44 64 48 64Q46 50 52 40Z', '#ffc23c', 34) +
    shine('M25 62Q26 52 31 47', 5),
} as const;
