import type { RowOf } from '#data/ref/table';
import type { stochasticRechargeGiftRef } from './tables';

export type RandomGift = RowOf<typeof stochasticRechargeGiftRef>;

/** Gift for a day of the activity. Each row applies until the day of the next one. */
export const findDailyGift = (rows: readonly RandomGift[], day: number): RandomGift | undefined =>
  rows.filter(({ days }) => days <= day).sort((a, b) => b.days - a.days)[0];
