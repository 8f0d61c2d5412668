import { beforeAll, expect, it, vi } from 'vitest';
import { TimerUtils } from '#framework/util/TimerUtils';
import { isHoliday } from '../isHoliday';
import { pack } from '../packedTable';
import { RefLoader } from '../RefLoader';
import { fullRow, type Table } from '../table';
import { ActivityCopyPriceRefMgr } from './CommonRefs';
import { ItemComposeRefMgr } from './ItemRefs';
import { ShieldWordRefMgr } from './ShieldWordRefMgr';
import { activityCopyPriceRef, holidayRef, itemComposeRef, shieldWordRef } from './tables';

const stored = (word: string): string => `x${Buffer.from(word).toString('base64')}`;

const put = (table: Table, rows: readonly object[]): void =>
  RefLoader.it.put({
    [table.name]: pack(
      Object.keys(table.columns),
      rows.map((row) => fullRow(table, row)),
    ),
  });

beforeAll(() => {
  put(shieldWordRef, [
    { refId: 1, name: stored('坏话 ') },
    { refId: 2, name: 'x%%%' },
  ]);
  put(itemComposeRef, [
    { refId: 1, consumeGoods: '1_200067_10' },
    { refId: 2, consumeGoods: '1_200067_4,1_200068_1', show: 1 },
    { refId: 3, consumeGoods: '1_200067_6' },
  ]);
  put(activityCopyPriceRef, [
    { refId: 1, type: 1, time: 1, cost: '1_100002_10' },
    { refId: 2, type: 1, time: 2, cost: '1_100002_20' },
    { refId: 3, type: 2, time: 1, cost: '1_100002_50' },
  ]);
  put(holidayRef, [
    { refId: 1, type: 1, date: 20260210 },
    { refId: 2, type: 2, date: 20261001 },
  ]);
});

it('decodes the blocked words and skips an invalid one', () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(ShieldWordRefMgr.it.getShieldWordRefList()).toEqual([{ refId: 1, name: '坏话' }]);
  error.mockRestore();
});

it('finds the smallest amount of an item that any recipe needs', () => {
  const { composeCountByItemRefId } = ItemComposeRefMgr.it;
  expect([200067, 200068].map((id) => composeCountByItemRefId.get(id) ?? 0)).toEqual([4, 0]);
});

it.each([
  [1, 1, 1],
  [2, 1, 2],
  [9, 1, 2],
  [9, 2, 3],
  [1, 3, undefined],
])('finds the price of purchase number %i (price type %i) in table row %s', (time, type, row) => {
  expect(ActivityCopyPriceRefMgr.it.getActivityCopyPriceRefOfTimeAndType(time, type)?.refId).toBe(row);
});

it.each([
  // Server time, whether this day is a holiday, and whether it is a holiday or the day before or after one. Days begin
  // at 16:00 UTC, which is midnight on the server.
  ['2026-02-08T15:59Z', false, false],
  ['2026-02-08T16:00Z', false, true],
  ['2026-02-09T16:00Z', true, true],
  ['2026-02-11T15:59Z', false, true],
  ['2026-02-11T16:00Z', false, false],
])('checks whether %s is a holiday, or the day before or after one', (time, isOne, isNext) => {
  vi.spyOn(TimerUtils, 'serverTime', 'get').mockReturnValue(Date.parse(time));
  expect([isHoliday(1), isHoliday(1, [1, 1]), isHoliday(3, [9, 9])]).toEqual([isOne, isNext, false]);
});
