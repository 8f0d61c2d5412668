import { parseRewards } from '#data/item/rewardText';
import type { RowOf } from '#data/ref/table';
import type { dayTaskTable } from '#kit/activity/dayTaskTable';

/** Value of `most` (the maximum number of purchases) for goods that can't be bought. A value of 0 means no limit. */
export const NOT_FOR_SALE = -1;

/** Whether a reward contains only a certain item, such as an item that the player no longer needs. */
export const containsOnly = (reward: string, itemId: number): boolean =>
  parseRewards(reward).every(({ id, type }) => type === 1 && id === itemId);

interface Gift {
  readonly giftId: number;
  readonly desc: string;
  readonly cost: string;
  readonly buyLimit: number;
  readonly vipExp?: number;
}

/** Converts a row of a gift table to the shared column names. `charge` is the VIP experience needed for the gift. */
export const normalizeGift = <G extends Gift>(gift: G) => {
  const { giftId: refId, desc: name, cost: price, buyLimit, vipExp: charge = 0, ...row } = gift;
  return { ...row, refId, name, price, most: Math.max(0, buyLimit), charge };
};

/** Types of free gifts: `FREE` for all players, `PAID_TODAY` for players who have paid enough real money today. */
export const [FREE, PAID_TODAY] = [1, 3];

interface TypedGift {
  readonly type: number;
  readonly cost: string;
  readonly chargeVipExp: number;
  readonly productId?: number;
}

/**
 * Copies a gift without the values that don't apply to its type: the price of free gifts, and the required VIP
 * experience of all gifts except type `PAID_TODAY`.
 */
export const withoutUnusedConditions = <G extends TypedGift>(gift: G): G => ({
  ...gift,
  ...([FREE, PAID_TODAY].includes(gift.type) && { cost: '', productId: 0 }),
  ...(gift.type !== PAID_TODAY && { chargeVipExp: 0 }),
});

interface OfferRow {
  readonly cost: string;
  readonly count: number;
}

/** Renames the columns `cost` and `count` of goods to `price` and `most` (the maximum number of purchases). */
export const normalizeOffer = <W extends OfferRow>({ cost: price, count: most, ...row }: W) => ({
  ...row,
  price,
  most,
});

/** Renames the task's column `typeDesc` to `desc`, the name that all activities share. */
export const normalizeTask = <Q extends { readonly typeDesc: string }>({ typeDesc: desc, ...row }: Q) => ({
  ...row,
  desc,
});

/** Renames the task's id column to `refId`, the name that all activities share. */
export const normalizeDayTask = ({ sevenDayGoalTaskRefId: refId, ...row }: RowOf<ReturnType<typeof dayTaskTable>>) => ({
  ...row,
  refId,
});
