import { describe, expect, it } from 'vitest';
import {
  hasNewGoods,
  maxPurchaseCount,
  nextShopRefresh,
  nthUnitCost,
  priceInTenths,
  purchaseCost,
  shopRefreshCost,
} from './ShopRules';

const HOUR = 3_600_000;
const MIDNIGHT_AND_NOON = '0_43200';

describe('prices', () => {
  const tiers = [
    { count1: 1, count2: 3, cost: 'a' },
    { count1: 4, count2: 6, cost: 'b' },
  ];

  it.each([
    [3, 'a'],
    [4, 'b'],
    [9, 'b'],
  ])('finds the price of unit %i, also if the unit is beyond the last price tier', (nth, cost) => {
    expect(nthUnitCost(tiers, nth)).toBe(cost);
  });

  const bricks = [
    { count1: 1, count2: 3, cost: '1_2_10' },
    { count1: 4, count2: 6, cost: '1_2_20' },
  ];
  it.each<[string, Parameters<typeof purchaseCost>, string]>([
    [
      'one unit',
      [
        { price: '1_2_30', tiers: [] },
        { purchaseTimes: 9, discount: 10_000 },
      ],
      '1_2_30',
    ],
    [
      'several units with a discount',
      [{ price: '1_2_33', tiers: [] }, { purchaseTimes: 0, discount: 7000 }, 3],
      '1_2_69',
    ],
    [
      'units from two price tiers',
      [{ price: '1_2_1', tiers: bricks }, { purchaseTimes: 2, discount: 10_000 }, 2],
      '1_2_30',
    ],
    [
      'units beyond the last price tier',
      [{ price: '', tiers: bricks }, { purchaseTimes: 5, discount: 0 }, 3],
      '1_2_60',
    ],
    [
      'goods that cost two currencies',
      [{ price: '1_2_5,1_3_1', tiers: [] }, { purchaseTimes: 0, discount: -1 }, 2],
      '1_2_10,1_3_2',
    ],
    ['free goods', [{ price: '', tiers: [] }, { purchaseTimes: 0, discount: 10_000 }, 4], ''],
  ])('calculates the total price of a purchase of %s', (_, sale, cost) => {
    expect(purchaseCost(...sale)).toBe(cost);
  });

  it('raises the refresh price with each paid refresh, up to the last step', () => {
    const rows = [1, 2, 3].map((time) => ({ refId: 100 + time, type: 1, time, cost: `${time}` }));
    const others = [{ refId: 900, type: 2, time: 1, cost: 'x' }];
    expect([-5, 0, 1, 7].map((paid) => shopRefreshCost([...rows, ...others], 1, paid))).toEqual(['1', '1', '2', '3']);
  });
});

describe('maximum number of units in a purchase', () => {
  it.each<[string, Parameters<typeof maxPurchaseCount>, number]>([
    ['fixed price, limited by money', [100, (n) => 30 * n, 5, true], 3],
    ['not enough money for one unit', [10, (n) => 30 * n, 5, true], 1],
    ['free goods, limited by the stock', [0, () => 0, 5, true], 5],
    ['rising price, no purchase limit', [1e9, (n) => n, Number.POSITIVE_INFINITY, false], 1],
    ['rising price, limited by money', [60, (n) => 10 * n * n, 5, false], 2],
    ['rising price, limited by the stock', [999, (n) => 10 * n * n, 5, false], 5],
  ])('calculates how many units the player can buy at once: %s', (_, purse, count) => {
    expect(maxPurchaseCount(...purse)).toBe(count);
  });
});

it('converts discounts to tenths of the full price without rounding errors', () => {
  expect([5700, 7500, 0].map((discount) => priceInTenths({ discount }))).toEqual([5.7, 7.5, 10]);
});

describe("scheduled changes of a shop's goods", () => {
  it.each([
    [10, 12],
    [12, 24],
    [15, 24],
  ])("at %i o'clock, returns %i o'clock as the next change of the goods", (now, next) => {
    expect(nextShopRefresh(MIDNIGHT_AND_NOON, 0, now * HOUR)).toBe(next * HOUR);
  });

  it('supports other times than midnight and noon for new goods', () => {
    const sixAndSix = '21600_64800';
    expect([3, 7, 19].map((now) => nextShopRefresh(sixAndSix, 0, now * HOUR) / HOUR)).toEqual([6, 18, 30]);
  });

  it.each([
    [11.5, 11, false],
    [12, 11, true],
    [13, 12, false],
    [1, -1, true],
  ])("at %f o'clock, marks goods as new for a player who saw them at %f: %s", (now, seen, isNew) => {
    expect(hasNewGoods(MIDNIGHT_AND_NOON, 0, now * HOUR, seen * HOUR)).toBe(isNew);
  });

  it('never marks goods as new if the shop has no refresh times', () => {
    expect(hasNewGoods('', 0, HOUR, -HOUR)).toBe(false);
  });
});
