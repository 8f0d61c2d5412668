import { blossom } from './ornaments';
import {
  type Art,
  art,
  circle,
  darker,
  drawEach,
  lighter,
  radialGradient,
  rect,
  stroke,
  verticalGradient,
} from './svg';

const WOOD = '#c9574d';
const SILK = '#f7b544';

/** Rod at the top and bottom of the scroll with the VIP privileges, 640 x 56. */
export const privilegeRod = (): Art =>
  art(
    640,
    56,
    rect(
      26,
      8,
      588,
      40,
      20,
      verticalGradient(lighter(WOOD, 0.35), WOOD, darker(WOOD, 0.3)),
      stroke(darker(WOOD, 0.45), 3),
    ) +
      drawEach([70, 570], (x) => rect(x - 9, 6, 18, 44, 6, SILK, stroke(darker(SILK, 0.4), 2.4))) +
      drawEach([28, 612], (x) =>
        circle(x, 28, 25, radialGradient('#ffe7a6', '#f0b13f', '#b9772a'), stroke('#8d5522', 3)),
      ),
  );

/** Paper of the scroll with the VIP privileges, on a silk backing, 560 x 860. */
export const privilegePaper = (): Art =>
  art(
    560,
    860,
    rect(2, 0, 556, 860, 4, verticalGradient(lighter(SILK, 0.25), SILK), stroke(darker(SILK, 0.3), 3)) +
      drawEach(
        [
          [34, 62],
          [526, 62],
          [34, 798],
          [526, 798],
        ],
        ([x = 0, y = 0]) => blossom(x, y, 24, '#ffffff80'),
      ) +
      rect(26, 40, 508, 780, 14, '#fff8e8', stroke('#fff0c8', 6)) +
      rect(26, 40, 508, 780, 14, 'none', stroke(`${darker(SILK, 0.3)}90`, 2)),
  );
