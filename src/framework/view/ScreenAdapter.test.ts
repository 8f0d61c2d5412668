import { expect, it } from 'vitest';
import { ScreenAdapter } from './ScreenAdapter';

it.each([
  ['a tall phone', 1080, 2340, false, [615.7, 1334], [750, 1625]],
  ['a tall phone, measured in CSS pixels', 360, 780, false, [615.7, 1334], [750, 1625]],
  ['a tall phone held sideways', 780, 360, false, [615.7, 1334], [750, 1625]],
  ['a tablet', 1536, 2048, false, [750, 1000], [750, 1334]],
  ['a desktop', 1920, 1080, true, [750, 1334], [750, 1334]],
])('calculates the sizes of the stage and the game area for %s', (_, width, height, desktop, stage, game) => {
  ScreenAdapter.init({ width, height, desktop });
  expect([ScreenAdapter.renderW, ScreenAdapter.renderH].map((n) => Math.round(n * 10) / 10)).toEqual(stage);
  expect([ScreenAdapter.width, ScreenAdapter.height].map(Math.round)).toEqual(game);
});
