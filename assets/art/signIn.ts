import { checkMark } from './kit';
import { blossom } from './ornaments';
import {
  type Art,
  art,
  circle,
  darker,
  drawEach,
  group,
  lighter,
  radialGradient,
  rect,
  stroke,
  verticalGradient,
} from './svg';

const SEAL = '#e2504e';

/** Background of a day in the sign-in calendar, 134 x 156. The coloured top has room for the day's name. */
export const calendarLeaf = (tint: string): Art =>
  art(
    134,
    156,
    rect(1, 6, 132, 150, 22, darker(tint, 0.28)) +
      rect(1, 4, 132, 147, 22, verticalGradient('#ffffff', '#fffaf1')) +
      rect(1, 4, 132, 38, 22, verticalGradient(lighter(tint, 0.4), tint)) +
      rect(1, 26, 132, 16, 0, tint) +
      rect(1, 41, 132, 2, 0, darker(tint, 0.12)) +
      rect(4, 7, 126, 141, 19, 'none', stroke('#ffffff90', 2)) +
      drawEach([36, 98], (x) =>
        rect(x - 5, 0, 10, 16, 5, verticalGradient('#fff6d8', '#d99a4e'), stroke('#a9683880', 1.5)),
      ),
  );

const GLOW_WIDTH = 28;

/** Glow around a calendar day whose reward can be claimed. Extends `GLOW_WIDTH` pixels beyond the day on all sides. */
export const dayGlow = (width: number, height: number): Art => {
  const around = (reach: number, tint: string): string =>
    rect(GLOW_WIDTH - reach, GLOW_WIDTH - reach, width + 2 * reach, height + 2 * reach, 22 + reach, tint);
  return art(
    width + 2 * GLOW_WIDTH,
    height + 2 * GLOW_WIDTH,
    around(28, '#ffd45c30') + around(18, '#ffd45c60') + around(8, '#ffc445a0') + around(3, '#ff9f36'),
  );
};

/** Seal on a calendar day whose reward was claimed, 104 x 104. */
export const claimedSeal = (): Art =>
  art(
    104,
    104,
    group(
      circle(0, 0, 44, radialGradient('#fff3ecf0', '#ffe4dae8')) +
        circle(0, 0, 44, 'none', stroke(SEAL, 5)) +
        circle(0, 0, 36, 'none', `${stroke(SEAL, 2)} stroke-dasharray="5 4"`) +
        blossom(0, 0, 31, `${SEAL}38`, `${SEAL}00`) +
        checkMark(0, 1, 17, 10, SEAL),
      { x: 52, y: 52, turn: -14 },
    ),
  );
