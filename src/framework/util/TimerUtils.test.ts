import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Day, Hour, Minute } from '../constants';
import { TimerManager } from '../time/TimerManager';
import { lunarDate } from './lunar';
import { TimerUtils } from './TimerUtils';

/** Thursday, 14:30 in the server's time zone and 6:30 in UTC. */
const NOW = Date.UTC(2026, 0, 15, 6, 30);

beforeEach(() => {
  TimerUtils.timezone = 8;
  vi.spyOn(TimerManager, 'getServerNowTime').mockReturnValue(NOW);
});

describe('days and weeks in server time', () => {
  const midnight = Date.UTC(2026, 0, 14, 16);

  it('recognises times of the current day', () => {
    expect(TimerUtils.getNowZeroPoint()).toBe(midnight);
    const times = [midnight - 1, midnight, midnight + Day - 1, midnight + Day, Number.NaN];
    expect(times.map(TimerUtils.isToday)).toEqual([false, true, true, false, false]);
  });

  it('calculates weekdays and the start of the week', () => {
    expect(TimerUtils.getNowTimeWeek(NOW)).toBe(4);
    expect(TimerUtils.formatTimeWeekly(NOW)).toBe(midnight - 3 * Day);
    expect(TimerUtils.formatTimeWeekly(midnight + 3 * Day, 7)).toBe(midnight + 3 * Day);
  });

  it('counts the first day of an activity as day 1', () => {
    expect([midnight + Hour, midnight - 1, NOW + Day].map(TimerUtils.getStartDay)).toEqual([1, 2, 0]);
    expect(TimerUtils.calcDaysBetween(midnight + Hour, midnight + 3 * Day)).toBe(3);
    expect(TimerUtils.calcDaysBetween(midnight, midnight + 3 * Day + 1)).toBe(4);
  });

  it("parses dates of design tables in the server's time zone", () => {
    expect(TimerUtils.getTimeByStr2('2026/01/15 14:30:00')).toBe(NOW);
    expect(TimerUtils.getTimeByStr2('2026/1/15')).toBe(midnight);
  });
});

it.each([
  [undefined, '2026-01-15 14:30:00'],
  ['yy/M/d', '26/1/15'],
  ['MM.dd h:mm', '01.15 14:30'],
  ['yyyy年MM月dd日', '2026年01月15日'],
  ['MM-dd-MM', '01-15-MM'],
  ['yyyy/q ss.SSS', '2026/1 00.000'],
])('formats a date with pattern %s', (pattern, text) => {
  expect(TimerUtils.timeFormat(NOW, pattern)).toBe(text);
});

it.each([
  ['leftTime', 0, undefined, '00:00:00'],
  ['leftTime', 3_725_000, undefined, '01:02:05'],
  ['leftTime', 100 * Hour, 'hh:mm:ss', '100:00:00'],
  ['leftTimer', 97_265_000, undefined, '01 3:01:05'],
  ['leftTime1', 25 * Hour + 61_000, undefined, '01天01:01:01'],
  ['leftTime1', 25 * Hour, 'mm:ss', '1500:00'],
  ['leftTime4', 2 * Day + Hour, undefined, '2天 01:00:00'],
] as const)('%s formats %d ms with pattern %s', (method, span, pattern, text) => {
  expect(TimerUtils[method](span, pattern)).toBe(text);
});

it.each([
  [0, ''],
  [500, '0秒'],
  [90_000, '1分钟'],
  [40 * Day, '1个月'],
])('formats a duration of %d ms in a single unit', (span, text) => {
  expect(TimerUtils.leftTime3(span)).toBe(text);
});

it('formats how long a player has been offline, from 1 minute to 30 days', () => {
  expect([10_000, 59 * Minute, 45 * Day].map((ago) => TimerUtils.offLineTime(NOW - ago))).toEqual([
    '1分钟前在线',
    '59分钟前在线',
    '30天前在线',
  ]);
});

it.each([
  ['2026-01-15', '十一月', '廿七'],
  ['2026-02-17', '正月', '初一'],
  ['2025-07-25', '闰六月', '初一'],
  ['2026-02-16', '腊月', '廿九'],
])('converts %s to the lunar calendar', (day, monthCn, dayCn) => {
  expect(lunarDate(new Date(day))).toEqual({ monthCn, dayCn });
});
