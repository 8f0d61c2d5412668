import type { RowOf } from '#data/ref/table';
import type { keyGifts, keyTasks } from '#kit/activity/keyTables';

/** What client and world agree on about the keys of a game, whatever they are called there. */

export type KeyTasks = ReturnType<typeof keyTasks>;
export type KeyGifts = ReturnType<typeof keyGifts>;
export type KeyTask = RowOf<KeyTasks>;
export type KeyGift = RowOf<KeyGifts>;

/** The kinds of gifts: one for nothing, and one for what she paid today. All others cost things or money. */
const [FREE, PAID_TODAY] = [1, 3];

/** Further kinds are bundles that no gift dialog lists. */
export const listed = (gifts: readonly KeyGift[]): KeyGift[] => gifts.filter(({ type }) => type <= PAID_TODAY);

/** A gift in the words of all activities. */
export const giftOf = ({ type, ...row }: KeyGift) => ({
  refId: row.giftId,
  name: row.desc,
  reward: row.reward,
  price: row.cost,
  productId: row.productId,
  charge: type === PAID_TODAY ? row.chargeVipExp : 0,
  most: Math.max(type === FREE ? 1 : 0, row.buyLimit),
});
