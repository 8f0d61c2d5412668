import type { RowOf } from '#data/ref/table';
import type { keyGifts, keyTasks } from '#kit/activity/keyTables';
import { FREE, ofItsKind, PAID_TODAY } from './RowRules';

/** What client and world agree on about the keys of a game, whatever they are called there. */

export type KeyTasks = ReturnType<typeof keyTasks>;
export type KeyGifts = ReturnType<typeof keyGifts>;
export type KeyTask = RowOf<KeyTasks>;
export type KeyGift = RowOf<KeyGifts>;

/** Further kinds are bundles that no gift dialog lists. */
export const listed = (gifts: readonly KeyGift[]): KeyGift[] => gifts.filter(({ type }) => type <= PAID_TODAY);

/** A gift in the words of all activities. */
export const giftOf = (gift: KeyGift) => {
  const { buyLimit, chargeVipExp: charge, cost: price, desc: name, giftId: refId, productId, reward } = ofItsKind(gift);
  return { refId, name, reward, price, productId, charge, most: Math.max(gift.type === FREE ? 1 : 0, buyLimit) };
};
