import { describe, expect, it } from 'vitest';
import { fullRow } from '#data/ref/table';
import { Day, Hour, Minute } from '#framework/constants';
import {
  createFeastPack,
  currentOrLastBoss,
  currentOrNextBoss,
  FOOD,
  findBossRankReward,
  GIFT,
  hasRankReward,
  negotiationOutcome,
  nextVisitStart,
  nthPriceRow,
  sortNegotiations,
  withRankRanges,
} from './FeastRules';
import { receptionBossRankRef, receptionBossRef, receptionShopRef } from './tables';

const boss = (refId: number, startTime: number) => fullRow(receptionBossRef, { refId, startTime, duration: 60 });
const NOON = boss(1, 12 * 60);
const EVENING = boss(2, 18 * 60);
const rows = [EVENING, NOON];

describe('feast boss schedule', () => {
  it.each([
    ['before the first visit of the day', 8 * Hour, null, 2, 1],
    ['at the start of a visit', 12 * Hour, null, 1, 1],
    ['at the end of a visit', 13 * Hour, null, 1, 1],
    ['during a visit', 12.5 * Hour, { refId: 1, hp: 5 }, 1, 1],
    ['after the boss was defeated', 12.5 * Hour, { refId: 1, hp: 0 }, 1, 2],
    ['between two visits', 15 * Hour, null, 1, 2],
    ['after the last visit of the day', 23 * Hour, null, 2, 1],
  ])('finds the latest boss and the next boss to fight: %s', (_, now, known, byTime, toMeet) => {
    expect([currentOrLastBoss(rows, now, 0)?.refId, currentOrNextBoss(rows, now, 0, known)?.refId]).toEqual([
      byTime,
      toMeet,
    ]);
  });

  it("schedules a boss's next visit for tomorrow after the boss has left", () => {
    expect(nextVisitStart(NOON, 11 * Hour, 0)).toBe(12 * Hour);
    expect(nextVisitStart(NOON, 13.5 * Hour, 0)).toBe(12 * Hour + Day);
    const home = { refId: 1, hp: 0 };
    expect([11, 12.5].map((hour) => nextVisitStart(NOON, hour * Hour, 0, home))).toEqual([12 * Hour, 12 * Hour + Day]);
  });
});

it('charges the last price in the table for all further purchases', () => {
  expect([1, 2, 9].map((n) => nthPriceRow(['a', 'b'], n))).toEqual(['a', 'b', 'b']);
  expect(nthPriceRow([], 1)).toBeNull();
});

it('finds the reward for a rank in the boss ranking', () => {
  const bands = [10, 1, 3].map((max) => fullRow(receptionBossRankRef, { max }));
  expect([-1, 0, 1, 2, 3, 10, 11].map((rank) => findBossRankReward(bands, rank)?.max)).toEqual([
    undefined,
    undefined,
    1,
    3,
    3,
    10,
    undefined,
  ]);
});

it.each([
  [['冠军', '第2-3名'], ['1_1', '2_3'], 4],
  [['冠军', '亚军'], ['1_1', '2_2'], 3],
  [['第1名', '前10名', '第11-50名'], ['1_1', '2_10', '11_50'], 51],
  [['第1名', '第2-10名', '其他'], ['1_1', '2_10', '11_Infinity'], -1],
])('parses rank ranges from the names of reward bands: %j', (names, places, loser) => {
  const bands = names.map((name, id) => ({ id, name })).reverse();
  expect(withRankRanges(bands).map((band) => band.places)).toEqual(places);
  expect([loser, 1, 2].map((place) => hasRankReward(place, bands))).toEqual([false, true, true]);
});

it('charges items for food, and real money for gifts', () => {
  const row = fullRow(receptionShopRef, { cost: '1_100002_5', productId: 7 });
  const sold = [FOOD, GIFT].map((type) => createFeastPack({ ...row, type }));
  expect(sold.map(({ price, productId }) => [price, productId])).toEqual([
    ['1_100002_5', undefined],
    ['', 7],
  ]);
});

it('lists open negotiations first and timed-out ones last', () => {
  const talk = (id: number, hp: number, joinCount: number, lastAttacker?: object) => ({
    id,
    hp,
    joinCount,
    lastAttacker,
    createTime: 0,
  });
  const [lost, won] = [talk(1, 0, 0), talk(2, 0, 0, {})];
  const [joined, fresh] = [talk(3, 9, 1), talk(4, 9, 0)];
  expect(sortNegotiations([lost, won, joined, fresh], ({ hp }) => hp > 0).map(({ id }) => id)).toEqual([4, 3, 2, 1]);
  const outcome = (hp: number, now: number) => negotiationOutcome(talk(1, hp, 0), { duration: 10 }, now);
  expect([outcome(1, 10 * Minute - 1), outcome(1, 10 * Minute), outcome(0, Day)]).toEqual(['open', 'timedOut', 'won']);
});
