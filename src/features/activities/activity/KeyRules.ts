import type { RowOf } from '#data/ref/table';
import type { keyGiftTable, keyTaskTable } from '#kit/activity/keyTables';
import { FREE, PAID_TODAY, withoutUnusedConditions } from './RowRules';

/** Design table of tasks that reward players with keys. Draws in some lotteries cost keys. */
export type KeyTaskTable = ReturnType<typeof keyTaskTable>;
/** Design table of gifts that contain keys. Draws in some lotteries cost keys. */
export type KeyGiftTable = ReturnType<typeof keyGiftTable>;
/** Task that rewards the player with keys. Draws in some lotteries cost keys. */
export type KeyTask = RowOf<KeyTaskTable>;
/** Gift that contains keys, free or for sale. Draws in some lotteries cost keys. */
export type KeyGift = RowOf<KeyGiftTable>;

/** Returns the gifts of types 1 to 3, which are free or for sale. Gift dialogs list no other types. */
export const listedGifts = (gifts: readonly KeyGift[]): KeyGift[] => gifts.filter(({ type }) => type <= PAID_TODAY);

/** Converts a row of a gift table to the column names that all activities share. */
export const normalizeKeyGift = (gift: KeyGift) => {
  const {
    buyLimit,
    chargeVipExp: charge,
    cost: price,
    desc: name,
    giftId: refId,
    productId,
    reward,
  } = withoutUnusedConditions(gift);
  return { refId, name, reward, price, productId, charge, most: Math.max(gift.type === FREE ? 1 : 0, buyLimit) };
};
