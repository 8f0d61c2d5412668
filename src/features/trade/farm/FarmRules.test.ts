import { expect, it } from 'vitest';
import { findNextPlot, growthStage, type PlotRow } from './FarmRules';

it("derives a plant's growth stage from the remaining growing time", () => {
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
  ['the plot with the lowest required level comes first', [row(1, 9, 5), row(2, 9, 1), row(3, 8, 0)], [9, 9], [], 3],
  ['reaching only the VIP level is enough', [row(1, 10, 3)], [5, 3], [], 1],
  ['reaching only the level is enough', [row(1, 10, 3)], [12, 0], [], 1],
  ['plots with unmet conditions are skipped', [row(1, 10, 0), row(2, 20, 1)], [5, 1], [], 2],
  ['unlocked plots are skipped', [row(1, 0, 0), row(2, 0, 0)], [1, 0], [1], 2],
  ['undefined if all plots are unlocked', [row(1, 0, 0)], [1, 0], [1], undefined],
] as const)('finds the next plot to unlock: %s', (_, rows, [level, vipLevel], hers: readonly number[], next) => {
  expect(findNextPlot(rows, { level, vipLevel }, (index) => hers.includes(index))?.refId).toBe(next);
});
