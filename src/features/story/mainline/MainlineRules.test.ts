import { expect, it } from 'vitest';
import { numberToChinese } from '#framework/util/NumberFormat';
import { findPath } from './CityRoads';
import { powerGaugeFill, priceBand, rateStoryErrand, stepPrice } from './MainlineRules';

const LIMITS = [76, 114, 152, 190];

it.each([
  [0, 0, 400, 0],
  [75, 0, 400, (116 * 75) / 76 / 397],
  [76, 1, 350, 116 / 397],
  [189, 3, 250, (280 + (82 * 37) / 38) / 397],
  [190, 4, 200, 362 / 397],
  [5000, 4, 200, 362 / 397],
])('calculates the price of a step: power %i, price band %i, price %i', (power, band, price, gauge) => {
  const step = { powerRequire: LIMITS, forwardCost: [400, 350, 300, 250, 200] };
  expect([priceBand(power, LIMITS), stepPrice(step, power)]).toEqual([band, price]);
  expect(powerGaugeFill(power, LIMITS)).toBeCloseTo(gauge, 9);
});

it.each([
  [1001, 0, 1001],
  [1001, -2000, 800],
  [1_234_567, -2000, 987_653],
])('changes a price of %i by %i ten-thousandths to %i', (price, change, changed) => {
  expect(stepPrice({ powerRequire: [], forwardCost: [price] }, 0, change)).toBe(changed);
});

it.each([
  ['partner without bonuses', 100, [], 52],
  [
    'partner with two bonuses',
    100,
    [
      [1, 1, 30],
      [3, 2, 20],
      [2, 4, 90],
    ],
    78,
  ],
  ['weak partner', 3, [], 20],
  ['strong partner', 900, [], 100],
])('calculates the chance of success on an errand: %s', (_, power, buff, rate) => {
  expect(rateStoryErrand(power, { country: 1, growingType: 1, sex: 2 }, buff, 190).rate).toBe(rate);
});

it('finds a shortest path between two crossings of the city map', () => {
  expect(findPath(1, 7)).toEqual([1, 3, 5, 6, 7]);
  expect([0, 0.9].map((chance) => findPath(2, 5, () => chance))).toEqual([
    [2, 3, 5],
    [2, 4, 5],
  ]);
  expect(findPath(3, 99)).toEqual([]);
});

it('formats chapter numbers in Chinese', () => {
  expect([1, 10, 15, 20, 100, 105, 110, 125].map(numberToChinese).join()).toBe(
    '一,十,十五,二十,一百,一百零五,一百一十,一百二十五',
  );
});
