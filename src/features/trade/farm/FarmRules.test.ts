import { expect, it } from 'vitest';
import { findNextPlot, growthStage, type PlotRow } from './FarmRules';

it('derives the growth stage from the share of time that is left', () => {
  expect([100, 71, 70, 31, 30, 0].map((left) => growthStage(left, 100))).toEqual([
    'sprout',
    'sprout',
    'seedling',
    'seedling',
    'tree',
    'tree',
  ]);
});

const row = (refId: number, level: number, vip: number): PlotRow => ({ refId, level, vip, cost: '' });

it.each([
  ['the lowest level first, then the lowest VIP level', [row(1, 9, 5), row(2, 9, 1), row(3, 8, 0)], [9, 9], [], 3],
  ['VIP alone is enough', [row(1, 10, 3)], [5, 3], [], 1],
  ['so is the level', [row(1, 10, 3)], [12, 0], [], 1],
  ['one that she may not have is passed over', [row(1, 10, 0), row(2, 20, 1)], [5, 1], [], 2],
  ['one that is hers, too', [row(1, 0, 0), row(2, 0, 0)], [1, 0], [1], 2],
  ['none is left', [row(1, 0, 0)], [1, 0], [1], undefined],
] as const)('finds the next plot to unlock: %s', (_, rows, [level, vipLevel], hers: readonly number[], next) => {
  expect(findNextPlot(rows, { level, vipLevel }, (index) => hers.includes(index))?.refId).toBe(next);
});
