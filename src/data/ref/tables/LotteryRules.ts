import type { Goods } from '#data/item/rewardText';
import { WishTreeCostType } from '#protocol/net';

/** Value of `freeDuration` for lotteries that never offer a free draw. */
export const NO_FREE_DRAWS = 9_999_999;

/** Data of a lottery that determines the price of a draw. */
export interface PoolPricing {
  /** Position of the lottery among the pages of the wish tree; 0 for lotteries elsewhere. */
  readonly sort: number;
  readonly ticket: number;
  /** Price of one draw. `ten` is the price of ten draws. */
  readonly once: Goods;
  readonly ten: Goods;
  readonly vipNeed: number;
  /** Discounted price of ten draws, in ten-thousandths of the normal price: 8000 = 20% off, 0 = no discount. */
  readonly vipWishTreeCostSubExt: number;
}

export interface LotteryCost {
  readonly ticket: Goods;
  /** Price of the draws that the tickets don't cover. */
  readonly item: Goods;
}

/** Whether a lottery is open at the time `now`. A lottery without `poolTimeEnd` never closes. */
export const isLotteryOpen = (
  pool: { readonly poolTimeStart: number; readonly poolTimeEnd: number },
  now: number,
): boolean => now >= pool.poolTimeStart && (!pool.poolTimeEnd || now < pool.poolTimeEnd);

/**
 * Calculates the price of one or ten draws. The player's tickets are used first. The discount on ten draws requires VIP
 * level `vipNeed`, and at least VIP level 1 in lotteries outside the wish tree.
 */
export function lotteryCost(pool: PoolPricing, kind: WishTreeCostType, tickets: number, vip: number): LotteryCost {
  const { ticket, once, ten, vipNeed, vipWishTreeCostSubExt: share } = pool;
  const isTree = pool.sort > 0;
  const price = (used: number, { id }: Goods, count: number): LotteryCost => ({
    ticket: { id: ticket, count: used },
    item: { id, count },
  });
  // Lotteries without a price for a single draw accept only tickets: require one even if the player has none.
  const takesTicket = tickets > 0 || (ticket > 0 && once.count === 0);
  if (kind === WishTreeCostType.OnceSummon) return takesTicket ? price(1, once, 0) : price(0, once, once.count);
  if (kind !== WishTreeCostType.TenSummon) return price(0, once, 0);
  const used = Math.min(tickets, 10);
  const full = isTree ? Math.max(0, ten.count - used * once.count) : (10 - used) * Math.floor(ten.count / 10);
  const left = used === 10 ? 0 : full;
  const isCheaper = share > 0 && vip >= vipNeed && (isTree || vip > 0);
  return price(used, ten, isCheaper ? Math.floor((left * share) / 10_000) : left);
}
