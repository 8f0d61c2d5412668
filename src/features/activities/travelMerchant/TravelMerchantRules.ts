import type { RowOf } from '#data/ref/table';
import type { travelMerchantGiftRef } from './tables';

export type MerchantGift = RowOf<typeof travelMerchantGiftRef>;

export const FOR_MONEY = 1;

/** Days count from 1, his first one. */
export const isSoldOn = (day: number, { startDay, endDay }: Pick<MerchantGift, 'startDay' | 'endDay'>): boolean =>
  endDay <= day && day <= startDay;
