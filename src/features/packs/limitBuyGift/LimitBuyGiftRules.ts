import type { RowOf } from '#data/ref/table';
import type { limitBuyGiftActivityRef } from './tables';

/** Row of a pack with a purchase limit. Packs that are only on offer for a short time are `LimitGiftVO`. */
export type LimitBuyGift = RowOf<typeof limitBuyGiftActivityRef>;

export enum GiftType {
  free = 0,
  money = 1,
  things = 2,
}

export enum GiftPage {
  limited = 0,
  /** Tab page with packs whose purchase limits are reset every month. */
  monthly = 1,
  diamonds = 2,
}

/** Whether the player has bought all packs that are required to buy this pack (`preGift`). */
export const hasRequiredPacks = ({ preGift }: LimitBuyGift, bought: (refId: number) => number): boolean =>
  preGift === '' ||
  preGift.split('#').every((entry) => {
    const [refId = 0, count = 0] = entry.split('_').map(Number);
    return bought(refId) >= count;
  });

/** First day of the next month. Both dates hold the server's local time in their UTC fields. */
export const startOfNextMonth = (today: Date): Date =>
  new Date(Date.UTC(today.getUTCFullYear(), today.getUTCMonth() + 1, 1));
