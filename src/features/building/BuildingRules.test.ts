/*
 * Pins down the arithmetic of shop income, including its rounding, and the unfolding of price
 * bands into single prices.
 */
import { expect, it } from 'vitest';
import { shopIncome, workerPrices } from './BuildingRules';

it.each([
  ['a new shop', { base: 600, workers: 0, perWorker: 60 }, 600],
  ['with workers', { base: 600, workers: 3, perWorker: 60 }, 780],
  // (1000 + 10 x 100 + 50) x 1.25 + 7 = 2569.5, and a tenth of it on top
  [
    'with all that counts',
    { base: 1000, workers: 10, perWorker: 100, extra: 50, ratio: 2500, partners: 7.9, flowers: 1000 },
    2826,
  ],
])('the income of %s', (_, income, expected) => expect(shopIncome(income)).toBe(expected));

it('prices workers by bands, each counting from its own beginning', () => {
  const prices = workerPrices(
    [
      { refId: 10, b1: '5_100' },
      { refId: 30, b1: '8_200' },
    ],
    1,
  );
  // Worker 10 costs 10 x 5 + 100 = 150. Worker 11 is the first of the next band, 1 x 8 + 200 =
  // 208, and worker 30 its twentieth, 20 x 8 + 200 = 360.
  expect([1, 10, 11, 30].map((worker) => prices[worker - 1])).toEqual([105, 150, 208, 360]);
  expect(prices).toHaveLength(30);
});
