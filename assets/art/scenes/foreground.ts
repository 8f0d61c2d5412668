import { blossom } from '../ornaments';
import { circle, darker, drawEach, group, lighter, line, verticalGradient } from '../svg';
import { sceneTop } from './nature';

/** Plum twigs in an upper corner, which frame the picture. */
export const plumBranch = (flip: boolean): string =>
  group(
    line('M-20 40Q120 60 210 150M60 56Q110 110 120 190M130 86Q190 70 250 84', '#8a5a50', 9) +
      drawEach(
        [
          [30, 50],
          [74, 64],
          [110, 96],
          [122, 150],
          [120, 190],
          [150, 104],
          [186, 134],
          [212, 152],
          [180, 78],
          [224, 78],
          [250, 86],
          [90, 40],
          [10, 70],
          [60, 96],
        ],
        ([x = 0, y = 0], i) =>
          blossom(x, y, 15 + (i % 4) * 4, ['#f9a5b6', '#ffc9d2', '#ffe3e6'][i % 3] ?? '#fff', '#f6b04c'),
      ),
    flip ? { x: 750, flip } : {},
  );

/** Flowers and bushes in a lower corner, which frame the picture. */
export const flowerBed = (x: number, flip: boolean, leaf = '#8fcb98', bloom = '#f9a5b6'): string =>
  group(
    drawEach(
      [
        [20, 60, 70],
        [96, 96, 56],
        [-10, 0, 56],
        [150, 130, 36],
      ],
      ([cx = 0, cy = 0, r = 0]) => circle(cx, cy, r, verticalGradient(leaf, darker(leaf, 0.3))),
    ) +
      drawEach(
        [
          [8, 4, 26],
          [58, 40, 30],
          [110, 74, 24],
          [20, 76, 28],
          [150, 112, 18],
          [78, 104, 26],
          [-8, 44, 20],
          [44, -6, 15],
        ],
        ([fx = 0, fy = 0, size = 0], i) =>
          blossom(
            fx,
            fy,
            size,
            [bloom, '#ffffff', lighter(bloom, 0.45), darker(bloom, 0.06)][i % 4] ?? bloom,
            '#ffd98c',
          ),
      ),
    { x: flip ? x + 34 : x - 34, y: sceneTop + 1232, flip },
  );
