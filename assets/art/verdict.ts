import { type Joint, limbOutline } from './curves';
import {
  type Art,
  art,
  circle,
  drawEach,
  drawMany,
  ellipse,
  group,
  line,
  path,
  radialGradient,
  stroke,
  verticalGradient,
} from './svg';

// Pictures for the result screen of an outfit contest

const petal = 'M0 0C-30 -16 -34 -62 0 -84C34 -62 30 -16 0 0Z';
const whites = verticalGradient('#fffdfa', '#fbd9e6@70', '#e79ac0');

/** Open magnolia flower, seen from the front. */
export function magnolia(): Art {
  const ring = (count: number, scale: number, from: number): string =>
    drawMany(count, (i) =>
      group(path(petal, whites, stroke('#d98bb4', 1.6)), { turn: from + (i * 360) / count, scale }),
    );
  const heart = circle(0, 0, 13, radialGradient('#fff3c4', '#f2b84c')) + circle(-3, -4, 4, '#fffbe6');
  return art(200, 200, group(ring(6, 1.08, 0) + ring(5, 0.78, 30) + heart, { x: 100, y: 100 }));
}

/** Ball of light for the animations of the contest result, 200 x 200. */
export const lightBall = (): Art =>
  art(
    200,
    200,
    circle(100, 100, 98, radialGradient('#fff6d8d0', '#ffd9a060@42', '#ffb8d020@74', '#ffb8d000')) +
      circle(100, 100, 44, radialGradient('#ffffff', '#fffbe6f0@48', '#fff0c000')) +
      path('M100 18Q104 96 182 100Q104 104 100 182Q96 104 18 100Q96 96 100 18Z', '#ffffff88'),
  );

/** Bubble behind a score on the result screen of an outfit contest, 150 x 150. */
export const scoreBubble = (): Art =>
  art(
    150,
    150,
    circle(75, 75, 73, radialGradient('#ffffff00@78', '#ffe6f6a0@92', '#ffffff00')) +
      circle(75, 75, 64, radialGradient('#fffdf8', '#fff3f2f4@58', '#f3d3ecec@84', '#bfa3ea')) +
      circle(75, 75, 64, 'none', stroke('#fffafdd0', 2.6)) +
      line('M28 58Q36 32 62 24', '#ffffff', 6) +
      circle(24, 72, 3.4, '#ffffff') +
      line('M122 94Q114 116 94 124', '#ffffffa0', 4),
  );

/** Ribbon behind the jury's comment, 560 x 64. */
export const juryRibbon = (): Art => {
  const end = path('M2 16H84V62H2L26 39Z', '#c9475a') + path('M50 54H84V62Z', '#8f2f4a');
  return art(
    560,
    64,
    end +
      group(end, { x: 560, flip: true }) +
      path('M50 2H510V54H50Z', verticalGradient('#ff9d8c', '#ea5f66')) +
      line('M50 8H510M50 48H510', '#ffe0a0', 2.5),
  );
};

/** Ripples on water for an animation of the contest result, 400 x 120 */
export const ripple = (): Art =>
  art(
    400,
    120,
    drawEach(
      [
        [190, 54, 3],
        [130, 37, 2.4],
        [70, 20, 2],
      ],
      ([rx = 0, ry = 0, width = 0]) => ellipse(200, 60, rx, ry, 'none', stroke('#d9f1ff', width)),
    ),
  );

const BARK = '#7b5f9c';
const bud = (x: number, y: number, turn: number, size = 1): string =>
  group(
    path('M0 0C-9 -8 -9 -26 0 -36C9 -26 9 -8 0 0Z', whites, stroke('#d98bb4', 1.4)) +
      path('M-7 -3Q0 -16 7 -3Q0 5 -7 -3Z', '#8f7a4c'),
    { x, y, turn, scale: size },
  );

/** Half-open magnolia flower, seen from the side. */
const halfOpenFlower = (x: number, y: number, turn: number, size: number): string =>
  group(
    path('M-4 0C-46 -14 -50 -50 -38 -66C-16 -52 -6 -30 0 -2Z', whites, stroke('#d98bb4', 1.4)) +
      path('M4 0C46 -14 50 -50 38 -66C16 -52 6 -30 0 -2Z', whites, stroke('#d98bb4', 1.4)) +
      path('M0 2C-26 -12 -24 -56 0 -76C24 -56 26 -12 0 2Z', whites, stroke('#d98bb4', 1.4)) +
      path('M-8 0Q0 10 8 0L0 -8Z', '#8f7a4c'),
    { x, y, turn, scale: size },
  );

type Bough = readonly Joint[];
/**
 * Branches on the left side of the magnolia tree, each from the trunk outwards. `rightBoughs` mirrors them, slightly
 * lower.
 */
const boughs: readonly Bough[] = [
  [
    [368, 740, 26],
    [270, 560, 20],
    [150, 470, 14],
    [78, 350, 9],
    [66, 220, 3],
  ],
  [
    [372, 580, 20],
    [290, 380, 15],
    [200, 250, 10],
    [170, 130, 6],
    [190, 68, 2],
  ],
  [
    [366, 850, 20],
    [250, 720, 14],
    [130, 690, 9],
    [50, 610, 3],
  ],
  [
    [140, 470, 10],
    [90, 480, 7],
    [34, 440, 2],
  ],
  [
    [205, 262, 8],
    [130, 250, 6],
    [92, 150, 2],
  ],
  [
    [190, 180, 6],
    [260, 110, 4],
    [290, 62, 2],
  ],
];
const TREE_WIDTH = 750;
const RIGHT_SIDE_DROP = 20;
const rightBoughs = boughs.map((joints) => joints.map(([x, y, r]): Joint => [TREE_WIDTH - x, y + RIGHT_SIDE_DROP, r]));

/** Magnolia tree in front of the moon. Has few flowers in the middle, where the player's character stands. */
export function magnoliaTree(): Art {
  const trunk: Bough = [
    [375, 1044, 62],
    [368, 940, 42],
    [380, 800, 38],
    [372, 640, 32],
    [376, 480, 20],
    [372, 330, 8],
  ];
  const wood = [trunk, ...boughs, ...rightBoughs].map(limbOutline);
  const lights = [trunk, ...boughs, ...rightBoughs].map((joints) =>
    joints.slice(0, -1).reduce((d, [x, y, r], i) => `${d}${i ? 'L' : 'M'}${x - r * 0.45} ${y}`, ''),
  );
  const left = [
    halfOpenFlower(66, 224, -14, 0.9),
    halfOpenFlower(190, 74, 8, 0.8),
    halfOpenFlower(50, 614, -40, 0.8),
    halfOpenFlower(36, 444, -50, 0.7),
    halfOpenFlower(92, 154, -20, 0.74),
    halfOpenFlower(290, 68, 16, 0.66),
    bud(150, 470, 30, 1.1),
    bud(230, 296, 40),
    bud(120, 420, -10),
    bud(176, 150, -50),
    bud(140, 690, 10, 1.1),
    bud(250, 570, -12),
  ].join('');
  const halo = ellipse(375, 430, 375, 430, radialGradient('#ffe9fa8c', '#e6c8ff48@52', '#e6c8ff00'));
  const moon = circle(375, 270, 206, radialGradient('#fffbe8', '#fff0d8e0@72', '#ffe6c8b0@97', '#ffe6c800'));
  return art(
    TREE_WIDTH,
    1060,
    halo +
      moon +
      ellipse(375, 1044, 210, 14, '#4a274050') +
      drawEach(wood, (d) => path(d, BARK, stroke('#4c376c', 4))) +
      drawEach(wood, (d) => path(d, BARK)) +
      drawEach(lights, (d) => line(d, '#b79bd0', 4, 'opacity=".75"')) +
      left +
      group(left, { x: TREE_WIDTH, y: RIGHT_SIDE_DROP, flip: true }),
  );
}
