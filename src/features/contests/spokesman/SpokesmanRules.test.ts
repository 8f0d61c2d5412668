import { expect, it } from 'vitest';
import '#world/kit/tables';
import { TimerUtils } from '#framework/util/TimerUtils';
import { findWealthPoints, isSettlementNight, wealthRankHonours } from './SpokesmanRules';
import { termStart } from './termStart';

it.each([
  ['2026-06-15T05:59:59Z', true],
  ['2026-06-15T06:00:00Z', false],
  ['2026-06-14T23:59:59Z', false],
  ['2026-06-01T00:00:00Z', true],
  ['2026-06-02T00:00:00Z', false],
])('detects the night before a new spokesman is named: %s → %s', (time, isNow) => {
  expect(isSettlementNight(new Date(time))).toBe(isNow);
});

it.each([
  ['2026-01-01 06:00:00', '2025-12-15'],
  ['2026-03-15 06:00:00', '2026-03-01'],
  ['2026-03-01 06:00:00', '2026-02-15'],
])('calculates the start of a term from its end: %s → %s', (end, begin) => {
  expect(TimerUtils.timeFormat(termStart(TimerUtils.getTimeByStr2(end)), 'yyyy-MM-dd')).toBe(begin);
});

it('finds the wealth points for contest ranks, and the titles for wealth ranks', () => {
  expect([1, 3, 4, 10, 11, 31, 32, 0].map((place) => findWealthPoints(1, place)?.sc)).toEqual([
    100,
    60,
    40,
    40,
    20,
    10,
    undefined,
    undefined,
  ]);
  expect(findWealthPoints(13, 1)).toBeNull();
  expect([1, 10, 11].map((place) => wealthRankHonours(place)?.designation)).toEqual([1900119, 142223, undefined]);
});
