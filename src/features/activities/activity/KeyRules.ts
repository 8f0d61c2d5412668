import type { RowOf } from '#data/ref/table';
import type { keyGiftTable, keyTaskTable } from '#kit/activity/keyTables';
import { clearUnusedPrices, FREE, PAID_TODAY } from './RowRules';

/**
 * Rules of lotteries in which draws cost keys, used by the client and the local server. Each of these activities has
 * its own key item, such as a bell or a ring.
 */

export type KeyTaskTable = ReturnType<typeof keyTaskTable>;
export type KeyGiftTable = ReturnType<typeof keyGiftTable>;
export type KeyTask = RowOf<KeyTaskTable>;
export type KeyGift = RowOf<KeyGiftTable>;

/** Returns the gifts that gift dialogs show: all except bundles (types above 3). */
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
  } = clearUnusedPrices(gift);
  return { refId, name, reward, price, productId, charge, most: Math.max(gift.type === FREE ? 1 : 0, buyLimit) };
};
