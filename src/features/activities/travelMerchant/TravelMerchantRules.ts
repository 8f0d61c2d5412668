import type { RowOf } from '#data/ref/table';
import type { travelMerchantGiftRef } from './tables';

export type MerchantGift = RowOf<typeof travelMerchantGiftRef>;

/** Value of `giftType` for the travelling merchant's packs that cost money */
export const GIFT_TYPE_MONEY = 1;

/** Whether a pack is sold on a day, from 1. Despite the names, sale begins on `endDay` and ends on `startDay`. */
export const isPackSoldOn = (day: number, { startDay, endDay }: Pick<MerchantGift, 'startDay' | 'endDay'>): boolean =>
  endDay <= day && day <= startDay;
