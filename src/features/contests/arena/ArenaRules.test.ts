import { expect, it } from 'vitest';
import '#world/kit/tables';
import { Day, Hour } from '#framework/constants';
import {
  accrueCoins,
  hourlyCoins,
  layerNumber,
  UNRANKED,
  visibleGalleries,
  weeklyRewards,
  weeklyRewardVersion,
} from './ArenaRules';

it.each([
  [1, 1, '状元台'],
  [3, 3, '状元台'],
  [4, 1, '金声楼'],
  [300, 90, '茶话厅'],
])('assigns arena rank %i to seat %i of the gallery "%s"', (place, layer, buildingName) => {
  expect(layerNumber(place)).toMatchObject({ layer, ref: { buildingName } });
});

it('returns no gallery for ranks beyond the last gallery', () => {
  expect([0, 301, UNRANKED].map(layerNumber)).toEqual([undefined, undefined, undefined]);
});

it('pays more arena coins per hour for better ranks', () => {
  expect([300, 240, 1, UNRANKED].map(hourlyCoins)).toEqual([10, 20, 59, 10]);
});

it('counts the earned coins for one day at most, without losing fractions', () => {
  const fresh = { coins: 0, countedAt: 0, takenAt: 0 };
  expect(accrueCoins(fresh, 300, 2 * Day).coins).toBe(240);
  let purse = fresh;
  for (let now = 0; now <= 7 * Hour; now += 61_000) purse = accrueCoins(purse, 290, now);
  expect(purse.coins).toBe(accrueCoins(fresh, 290, 7 * Hour - ((7 * Hour) % 61_000)).coins);
  // After a change of rank, the player has earned the income of both ranks, each for its time.
  const moved = accrueCoins(accrueCoins(fresh, 300, 6 * Hour), 240, 12 * Hour);
  expect(moved.coins).toBe(60 + 120);
});

it("selects the weekly rewards by the server's age", () => {
  expect([1, 29, 30, 400].map((days) => weeklyRewardVersion(1, days))).toEqual([1, 1, 30, 30]);
  expect(weeklyRewards(0).map(({ sort, serverOpenDays }) => [sort, serverOpenDays])).toEqual(
    [1, 2, 3, 4, 5, 6].map((sort) => [sort, 1]),
  );
});

it("shows eight galleries at most, including the highest and the player's own", () => {
  const all = Array.from({ length: 12 }, (_, i) => i + 1);
  const seen = (count: number, own?: number): string => visibleGalleries(all.slice(0, count), own).join();
  expect([seen(8, 8), seen(12, 1), seen(12, 7), seen(12, 12), seen(12)]).toEqual([
    '1,2,3,4,5,6,7,8',
    '1,2,3,4,5,6,7,8',
    '1,3,4,5,6,7,8,9',
    '1,6,7,8,9,10,11,12',
    '1,2,3,4,5,6,7,8',
  ]);
});
