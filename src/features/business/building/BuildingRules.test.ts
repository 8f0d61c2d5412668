import { expect, it } from 'vitest';
import { affordableWorkerCount, findEventReward, hiringCost, shopIncome, workerPrices } from './BuildingRules';

const level = (baseValue: number, singleWorkerValue: number, buffMultiple: number) => ({
  baseValue,
  singleWorkerValue,
  buffMultiple,
});

it.each([
  ['a shop of a level that no table knows', shopIncome(undefined, 7), 0],
  // (100 + 2 x 10 + 10) x (1 + 0.1 + 0.5) = 208
  ['with decoration, grade and level', shopIncome(level(100, 10, 0.5), 2, { extra: 10, ratio: 1000 }), 208],
  // (208 + 10) x 1.2 = 261.6
  [
    'with a partner and flowers',
    shopIncome(level(100, 10, 0.5), 2, { extra: 10, ratio: 1000, partners: 10.7, flowers: 2000 }),
    261,
  ],
  // (1400 + 12 x 65) x 2.5 = 5450
  ['of level 6 with a dozen workers', shopIncome(level(1400, 65, 1.5), 12), 5450],
  // 300 x 1.1 = 330
  ['that comes out even', shopIncome(level(300, 0, 0.1), 0), 330],
])('computes the income: %s', (_, income, expected) => expect(income).toBe(expected));

it('computes worker prices by band, restarting the steps in each band', () => {
  const prices = workerPrices(
    [
      { refId: 10, b1: '5_100' },
      { refId: 30, b1: '8_200' },
    ],
    1,
  );
  expect([1, 10, 11, 30].map((worker) => prices[worker - 1])).toEqual([105, 150, 208, 360]);
  expect(prices).toHaveLength(30);
  expect(hiringCost(prices, 28, 10)).toBe(352 + 360);
  expect(hiringCost(prices, 30, 10)).toBe(0);
});

it.each([
  ['as many as wanted', 10, 9999, 10],
  ['as many as the money is enough for', 10, 100 + 110 + 120 + 129, 3],
  ['nobody without money', 1, 99, 0],
  ['the last ones', 10, 9999, 2, 10],
])('hires %s', (_, wanted, money, expected, workers = 0) => {
  const prices = Array.from({ length: 12 }, (_, i) => 100 + 10 * i);
  expect(affordableWorkerCount(prices, workers, wanted, money)).toBe(expected);
});

it('finds the event reward by player level, with both ends of the range included', () => {
  const rows = [
    { eventRefId: 1, levelRange: '1_5', price: 'a' },
    { eventRefId: 2, levelRange: '1_99', price: 'b' },
    { eventRefId: 1, levelRange: '5_9', price: 'c' },
  ];
  expect([1, 5, 6, 10].map((at) => findEventReward(rows, 1, at)?.price)).toEqual(['a', 'a', 'c', undefined]);
});
