import { blossom, rays } from '../ornaments';
import {
  type Art,
  art,
  circle,
  clip,
  darker,
  drawEach,
  lighter,
  radialGradient,
  rect,
  stroke,
  verticalGradient,
  withAlpha,
} from '../svg';
import { cloud, hills, petalsInAir, sceneHeight, tree } from './nature';

/** Background for pages with lists and cards. Low contrast, so that panels stand out. */
export function pageBackground(tint = '#f6b8ae'): Art {
  let marks = '';
  for (let y = 40, row = 0; y < sceneHeight; y += 96, row++)
    for (let x = (row % 2) * 62; x < 790; x += 124)
      marks += blossom(x, y, 17, withAlpha('#ffffff', 0.2), withAlpha('#ffffff', 0.25));
  return art(
    750,
    sceneHeight,
    rect(0, 0, 750, sceneHeight, 0, verticalGradient(lighter(tint, 0.25), tint, lighter(tint, 0.4))) +
      marks +
      circle(375, 420, 460, radialGradient('#ffffff80', '#ffffff00')),
  );
}

/** Background for a single person: a round garden window with blossoms. */
export function portraitBackground(tint = '#f79bb4'): Art {
  const ring = (r: number, width: number, colour: string): string => circle(375, 620, r, 'none', stroke(colour, width));
  const spray = drawEach(
    [
      [88, 470, 30],
      [64, 530, 20],
      [112, 412, 22],
      [82, 600, 16],
      [656, 740, 28],
      [690, 680, 20],
      [640, 806, 20],
      [610, 850, 15],
      [140, 360, 14],
      [694, 620, 14],
    ],
    ([x = 0, y = 0, size = 0], i) => blossom(x, y, size, i % 2 ? '#ffffff' : lighter(tint, 0.35), '#ffd98c'),
  );
  return art(
    750,
    sceneHeight,
    rect(0, 0, 750, sceneHeight, 0, verticalGradient(lighter(tint, 0.3), lighter(tint, 0.62), lighter(tint, 0.4))) +
      circle(375, 620, 318, verticalGradient('#b9e4f4', '#fff3da')) +
      clip(
        circle(375, 620, 318, '#000'),
        cloud(210, 500, 1.1) +
          cloud(560, 430, 0.9) +
          hills(750, 800, 120, '#cfe6cf', 'garden') +
          tree(170, 900, 1.6, '#9ad19a', '#f9b3c2') +
          tree(590, 910, 1.8, '#8fcb98', '#ffd3da'),
      ) +
      ring(322, 26, lighter(tint, 0.7)) +
      ring(322, 16, '#fffaf0') +
      ring(306, 3, '#e9b878') +
      ring(338, 3, '#e9b878') +
      spray,
  );
}

/** Background with rays and petals, for rewards and offers. */
export function festiveBackground(tint: string): Art {
  return art(
    750,
    sceneHeight,
    rect(
      0,
      0,
      750,
      sceneHeight,
      0,
      radialGradient(lighter(tint, 0.65), `${lighter(tint, 0.25)}@55`, darker(tint, 0.12)),
    ) +
      rays(14, 90, 1200, '#ffffff20', { x: 375, y: 620 }) +
      petalsInAir(750, sceneHeight, 30, `festive ${tint}`),
  );
}
