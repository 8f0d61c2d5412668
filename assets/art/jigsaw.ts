import { blossom } from './ornaments';
import { gold, lilac, rosePink } from './solids';
import {
  type Art,
  art,
  circle,
  darker,
  drawEach,
  drawMany,
  glow,
  group,
  lighter,
  line,
  rect,
  verticalGradient,
  withAlpha,
} from './svg';

const [WIDTH, HEIGHT] = [220, 200];
const [ACROSS, ROWS] = [3, 2];
/** Vertical edge of a puzzle piece, with the knob on its right. */
const KNOB = 'M0 -10V76Q0 86 9 81Q42 64 42 100Q42 136 9 119Q0 114 0 124V210';

const seam = (x: number, y: number, turn: number, flip: boolean, tint: string): string =>
  group(line(KNOB, withAlpha('#ffffff', 0.75), 9) + line(KNOB, darker(tint, 0.22), 3.6), { x, y, turn, flip });

/** Piece of a puzzle that hides a picture, 220 x 200. Golden when the player can remove the piece (`isLoose`). */
export function puzzlePiece(number: number, isLoose: boolean): Art {
  const at = (number - 1) % (ACROSS * ROWS);
  const [column, row] = [at % ACROSS, Math.floor(at / ACROSS)];
  const tint = isLoose ? gold : number > ACROSS * ROWS ? lilac : rosePink;
  const upright = (nth: number): string => seam((nth - column) * WIDTH, 0, 0, (nth + row) % 2 === 0, tint);
  const level = group(seam(0, 0, -90, column % 2 === 0, tint), { y: (1 - row) * HEIGHT, x: (WIDTH - HEIGHT) / 2 });
  return art(
    WIDTH,
    HEIGHT,
    rect(0, 0, WIDTH, HEIGHT, 0, verticalGradient(lighter(tint, isLoose ? 0.6 : 0.42), lighter(tint, 0.14))) +
      drawMany(12, (i) =>
        blossom(
          27 + (i % 4) * 55,
          33 + Math.floor(i / 4) * 67,
          i % 2 ? 9 : 14,
          lighter(tint, isLoose ? 0.75 : 0.55),
          lighter(tint, 0.3),
        ),
      ) +
      (isLoose ? circle(WIDTH / 2, HEIGHT / 2, 96, glow('#fffbe0', '#fff3b000')) : '') +
      drawEach([1, 2], upright) +
      level +
      blossom(
        WIDTH / 2,
        HEIGHT / 2,
        isLoose ? 46 : 38,
        isLoose ? '#ff9db1' : lighter(tint, 0.82),
        isLoose ? '#fff3c8' : lighter(tint, 0.3),
      ),
  );
}
