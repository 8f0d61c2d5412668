import type { RowOf } from '#data/ref/table';
import type { limitBuyGiftActivityRef } from './tables';

/** What client and world agree on about packs that are sold so and so often. */

export type LimitBuyGift = RowOf<typeof limitBuyGiftActivityRef>;

export enum GiftType {
  free = 0,
  money = 1,
  things = 2,
}

export enum GiftPage {
  limited = 0,
  /** Its limits end with the month. */
  monthly = 1,
  diamonds = 2,
}

/** Whether all was bought that has to be bought before. */
export const isOffered = ({ preGift }: LimitBuyGift, bought: (refId: number) => number): boolean =>
  preGift === '' ||
  preGift.split('#').every((entry) => {
    const [refId = 0, count = 0] = entry.split('_').map(Number);
    return bought(refId) >= count;
  });

/** The first day of the next month. Both dates read as the server's wall clock through their UTC getters. */
export const nextMonth = (today: Date): Date => new Date(Date.UTC(today.getUTCFullYear(), today.getUTCMonth() + 1, 1));
