import type { Goods } from '#data/item/rewardText';
import { WishTreeCostType } from '#protocol/net';

/** The `freeDuration` of a pool without free draws. */
export const NEVER_FREE = 9_999_999;

/** What the price of a draw depends on. */
export interface Pool {
  /** Its page of the wish tree; 0 for all other draws, whatever their `type`. */
  readonly sort: number;
  readonly ticket: number;
  /** Of one draw, and of ten. */
  readonly once: Goods;
  readonly ten: Goods;
  readonly vipNeed: number;
  /** What VIPs pay of ten draws, in ten-thousandths. */
  readonly vipWishTreeCostSubExt: number;
}

export interface LotteryCost {
  readonly ticket: Goods;
  /** For what the tickets don't cover. */
  readonly item: Goods;
}

/** Whether a pool is there at a server time. */
export const isPoolThere = (
  pool: { readonly poolTimeStart: number; readonly poolTimeEnd: number },
  now: number,
): boolean => now >= pool.poolTimeStart && (!pool.poolTimeEnd || now < pool.poolTimeEnd);

/**
 * Tickets first; what they don't cover costs its share of the price. At the wish tree a ticket saves what one draw alone
 * costs, and a discount without a level is for everybody.
 */
export function lotteryCost(pool: Pool, kind: WishTreeCostType, tickets: number, vip: number): LotteryCost {
  const { ticket, once, ten, vipNeed, vipWishTreeCostSubExt: share } = pool;
  const isTree = pool.sort > 0;
  const price = (used: number, { id }: Goods, count: number): LotteryCost => ({
    ticket: { id: ticket, count: used },
    item: { id, count },
  });
  // Some pools take nothing but tickets.
  const takesTicket = tickets > 0 || (ticket > 0 && once.count === 0);
  if (kind === WishTreeCostType.OnceSummon) return takesTicket ? price(1, once, 0) : price(0, once, once.count);
  if (kind !== WishTreeCostType.TenSummon) return price(0, once, 0);
  const used = Math.min(tickets, 10);
  const full = isTree ? Math.max(0, ten.count - used * once.count) : (10 - used) * Math.floor(ten.count / 10);
  const left = used === 10 ? 0 : full;
  const isCheaper = share > 0 && vip >= vipNeed && (isTree || vip > 0);
  return price(used, ten, isCheaper ? Math.floor((left * share) / 10_000) : left);
}
