import type { RowOf } from '#data/ref/table';
import type { stochasticRechargeGiftRef } from './tables';

export type RandomGift = RowOf<typeof stochasticRechargeGiftRef>;

/** Each row holds until the day of the next one. Client and world agree on this. */
export const giftOn = (rows: readonly RandomGift[], day: number): RandomGift | undefined =>
  rows.filter(({ days }) => days <= day).sort((a, b) => b.days - a.days)[0];
