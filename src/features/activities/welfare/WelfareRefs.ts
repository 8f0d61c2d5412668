/*
 * Binds the three gift tables to typed rows and to shared lookup objects. The sign-in and timed
 * gift managers are plain lookups by id or over the whole table, while the weekend manager is a
 * subclass because its rows have a two-part key and it also works out the last weekend in the
 * table.
 */
import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import { globalTalentGiftRef, monthSignInRef, weekendRewardRef } from './tables';

export type MonthSignInRef = RowOf<typeof monthSignInRef>;
export type GlobalTalentGiftRef = RowOf<typeof globalTalentGiftRef>;
export type WeekendRewardRef = RowOf<typeof weekendRewardRef>;

export const MonthSignInRefMgr = refs(monthSignInRef, { id: 'getMonthSignInRefById', all: 'getAllRefs' });

export const GlobalTalentGiftRefMgr = refs(globalTalentGiftRef, {
  id: 'getGlobalTalentGiftRefById',
  all: 'getAllRefs',
});

export class WeekendRewardRefMgr extends refs(weekendRewardRef, { id: 'getRow', all: 'getRefs' }) {
  /**
   * Narrows the type of the shared instance, so that callers can reach `maxRound` and
   * `getWeekendRewardRefById` without a cast.
   */
  static override get it(): WeekendRewardRefMgr {
    return singleton(this);
  }

  /** Number of the last weekend in the table. All later weekends have the same gifts as this one. */
  readonly maxRound = Math.max(0, ...this.getRefs().map(({ refId }) => refId));

  /**
   * Joins both key columns of `weekendRewardRef` with an underscore: weekend 3, Sunday (sort 2) is
   * looked up as "3_2".
   */
  getWeekendRewardRefById = (round: number, sort: number): WeekendRewardRef | null => this.getRow(`${round}_${sort}`);
}
