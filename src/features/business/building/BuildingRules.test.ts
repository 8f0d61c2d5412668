/*
 * Checks the building rules with small hand-made tables, so the expected numbers can be
 * recalculated by hand. The cases concentrate on the edges: rounding, the change from one price
 * band to the next, the end of the price list and shared limits of level ranges.
 */
import { expect, it } from 'vitest';
import { affordableWorkerCount, findEventReward, hiringCost, shopIncome, workerPrices } from './BuildingRules';

const level = (baseValue: number, singleWorkerValue: number, buffMultiple: number) => ({
  baseValue,
  singleWorkerValue,
  buffMultiple,
});

// The incomes are computed while this table is built, before the tests run; the callback only
// compares.
it.each([
  ['unknown shop level', shopIncome(undefined, 7), 0],
  // (100 + 2 x 10 + 10) x (1 + 0.1 + 0.5) = 208
  ['furniture and percentage bonuses', shopIncome(level(100, 10, 0.5), 2, { extra: 10, ratio: 1000 }), 208],
  // (208 + 10) x 1.2 = 261.6
  [
    'partners and flowers',
    shopIncome(level(100, 10, 0.5), 2, { extra: 10, ratio: 1000, partners: 10.7, flowers: 2000 }),
    261,
  ],
  // (1400 + 12 x 65) x 2.5 = 5450
  ['twelve workers', shopIncome(level(1400, 65, 1.5), 12), 5450],
  // 100 x 1.15 = 115, but 114.99999999999999 with floating-point numbers
  ['no rounding error', shopIncome(level(100, 0, 0.15), 0), 115],
])("computes a shop's income per minute: %s", (_, income, expected) => expect(income).toBe(expected));

it('computes the price of each worker from the price bands', () => {
  const prices = workerPrices(
    [
      { refId: 10, b1: '5_100' },
      { refId: 30, b1: '8_200' },
    ],
    1,
  );
  // Steps restart in each band: worker 10 costs 10 x 5 + 100 = 150, worker 11 costs 1 x 8 + 200 =
  // 208.
  expect([1, 10, 11, 30].map((worker) => prices[worker - 1])).toEqual([105, 150, 208, 360]);
  expect(prices).toHaveLength(30);
  // Only workers 29 and 30 remain, so a request for ten costs just those two.
  expect(hiringCost(prices, 28, 10)).toBe(352 + 360);
  expect(hiringCost(prices, 30, 10)).toBe(0);
});

it.each([
  ['enough money for all', 10, 9999, 10],
  ['enough money for some', 10, 100 + 110 + 120 + 129, 3],
  ['not enough money for one', 1, 99, 0],
  ['only two left to hire', 10, 9999, 2, 10],
])('computes how many workers the player can hire: %s', (_, wanted, money, expected, workers = 0) => {
  // Twelve prices from 100 to 210. The fourth costs 130, so 129 left after three isn't enough.
  const prices = Array.from({ length: 12 }, (_, i) => 100 + 10 * i);
  expect(affordableWorkerCount(prices, workers, wanted, money)).toBe(expected);
});

it("selects an event's reward by player level, including both ends of the range", () => {
  const rows = [
    { eventRefId: 1, levelRange: '1_5', price: 'a' },
    { eventRefId: 2, levelRange: '1_99', price: 'b' },
    { eventRefId: 1, levelRange: '5_9', price: 'c' },
  ];
  // Level 5 fits two rows of event 1, and the earlier row wins.
  expect([1, 5, 6, 10].map((at) => findEventReward(rows, 1, at)?.price)).toEqual(['a', 'a', 'c', undefined]);
});
