import type { RowOf } from '#data/ref/table';
import type { stochasticRechargeGiftRef } from './tables';

export type DailyGift = RowOf<typeof stochasticRechargeGiftRef>;

/** Finds the gift for a day of the activity. Each row applies from its own day until the day of the next row. */
export const findDailyGift = (rows: readonly DailyGift[], day: number): DailyGift | undefined =>
  rows.filter(({ days }) => days <= day).sort((a, b) => b.days - a.days)[0];
