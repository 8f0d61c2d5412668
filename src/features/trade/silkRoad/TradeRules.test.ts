import { expect, it } from 'vitest';
import { Hour } from '#framework/constants';
import {
  basePrice,
  bestMarkets,
  buyPrice,
  earnedSilkCoins,
  eventRewardRow,
  findFreeCargoSlot,
  findProducerCity,
  type GoodPrices,
  isBetWon,
  optionAt,
  tradeProfit,
} from './TradeRules';

const [HERE, THERE] = [1, 2];
const MIDNIGHT = 20_000 * 24 * Hour;

const prices = (cost: number, abroad: number): GoodPrices => ({
  produceRatioInfo: { ratio: cost },
  sellRatioInfo: [
    { cityId: HERE, ratio: 80 },
    { cityId: THERE, ratio: abroad },
  ],
  // Unsorted on purpose: the server may send the hours in any order.
  priceInfo: [
    { hour: 12, basePrice: 300 },
    { hour: 8, basePrice: 100 },
    { hour: 10, basePrice: 200 },
  ],
});

it.each([
  [8 * Hour - 1, 0],
  [8 * Hour, 100],
  [12 * Hour - 1, 200],
  [23 * Hour, 300],
])('finds the base price for the time of day: %i ms after midnight, it is %i', (time, price) => {
  expect(basePrice(prices(90, 120), MIDNIGHT, MIDNIGHT + time)).toBe(price);
});

it.each([
  [100, 90, 90],
  [100, 80, 80],
  [101, 33, 33],
])('calculates the purchase price: a base price of %i at %i percent is %i', (base, ratio, price) => {
  expect(buyPrice(prices(ratio, 120), base)).toBe(price);
});

it('grants as many silk coins for single sales as for one large sale', () => {
  const each = tradeProfit(prices(90, 120), 100, THERE, 90);
  expect([each, 10 * each, earnedSilkCoins(0, 10 * each)]).toEqual([30, 300, 30]);
  // Sell the pieces one by one. The week starts with a profit of 4, too little for an additional silk coin.
  const [, coins] = Array(10)
    .fill(each)
    .reduce(([earned, sum], more) => [earned + more, sum + earnedSilkCoins(earned, more)], [4, 0]);
  expect(coins).toBe(30);
});

it('calculates the profit of a sale, which is negative for a loss', () => {
  expect(tradeProfit(prices(90, 150), 100, THERE, 80)).toBe(70);
  expect(tradeProfit(prices(90, 150), 100, HERE, 90)).toBe(-10);
  expect(tradeProfit(prices(90, 150), 100, 3, 90)).toBe(0);
  expect(tradeProfit(undefined, 0, THERE, 90)).toBe(0);
});

it('lists the three towns that pay most for a good', () => {
  const sellRatioInfo = [80, 110, 90, 140, 120, 130].map((ratio, i) => ({ cityId: i + 1, ratio }));
  expect(bestMarkets({ ...prices(90, 0), sellRatioInfo }).map(({ cityId }) => cityId)).toEqual([4, 6, 5]);
  expect(bestMarkets(prices(90, 90))).toEqual([]);
});

it('finds the town that makes a good by the exact id, not by part of another id', () => {
  const cities = [{ itemRefId: '112#200' }, { itemRefId: '12#13' }];
  expect(findProducerCity(cities, 12)).toBe(cities[1]);
  expect(findProducerCity(cities, 2)).toBeUndefined();
});

it.each([
  [[1, 2, 4], 3],
  [[2, 3], 1],
  [[], 1],
  [[1, 2, 3], 4],
])('finds the first free cargo slot: if slots %j are taken, it is %i', (taken, slot) => {
  expect(findFreeCargoSlot(taken.map((index) => ({ index })))).toBe(slot);
});

it("finds an event's reward by the player's level", () => {
  const rows = [
    { eventRefId: 1, playerLevel: '1_39' },
    { eventRefId: 1, playerLevel: '40_99' },
    { eventRefId: 2, playerLevel: '1_99' },
  ];
  expect([24, 39, 40, 99, 100].map((level) => rows.indexOf(eventRewardRow(rows, 1, level)!))).toEqual([0, 0, 1, 1, -1]);
});

it.each([
  [3, 3, 'small'],
  [1, 5, 'small'],
  [4, 3, 'big'],
  [6, 6, 'big'],
])('counts dice of %i and %i as %s in the betting event', (left, right, what) => {
  expect([isBetWon(true, { left, right }), isBetWon(false, { left, right })]).toEqual([
    what === 'big',
    what === 'small',
  ]);
});

it.each([
  [0, [0, 1, 2]],
  [1, [1, 2, 0]],
  [98, [2, 0, 1]],
])("varies the rewards behind an event's three paths: offset %i gives %j", (offset, options) => {
  expect([0, 1, 2].map((place) => optionAt(offset, place))).toEqual(options);
});
