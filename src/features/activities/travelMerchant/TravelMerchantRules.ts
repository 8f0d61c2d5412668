import type { RowOf } from '#data/ref/table';
import type { travelMerchantGiftRef } from './tables';

export type MerchantGift = RowOf<typeof travelMerchantGiftRef>;

/** Value of `giftType` for the travelling merchant's packs that cost money */
export const GIFT_TYPE_MONEY = 1;

/**
 * Whether the merchant sells a pack on a day of the visit, counted from 1. The column names are misleading: `endDay` is
 * the first day of sale, `startDay` the last.
 */
export const isPackSoldOn = (day: number, { startDay, endDay }: Pick<MerchantGift, 'startDay' | 'endDay'>): boolean =>
  endDay <= day && day <= startDay;
