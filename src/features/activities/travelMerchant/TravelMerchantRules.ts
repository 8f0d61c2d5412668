import type { RowOf } from '#data/ref/table';
import type { travelMerchantGiftRef } from './tables';

export type MerchantGift = RowOf<typeof travelMerchantGiftRef>;

export const GIFT_TYPE_MONEY = 1;

/**
 * Whether a pack is sold on a day of the visit, counted from 1. `endDay` is the first day of sale, `startDay` the last.
 */
export const isSoldOn = (day: number, { startDay, endDay }: Pick<MerchantGift, 'startDay' | 'endDay'>): boolean =>
  endDay <= day && day <= startDay;
