import { WishTreeCostType } from '#protocol/net';

interface Goods {
  readonly id: number;
  readonly count: number;
}

/** What the price of a draw depends on. */
export interface Pool {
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

/** Tickets first; what they don't cover costs its share of the price. */
export function lotteryCost(pool: Pool, kind: WishTreeCostType, tickets: number, vip: number): LotteryCost {
  const { ticket, once, ten, vipNeed, vipWishTreeCostSubExt: share } = pool;
  const price = (used: number, { id }: Goods, count: number): LotteryCost => ({
    ticket: { id: ticket, count: used },
    item: { id, count },
  });
  if (kind === WishTreeCostType.OnceSummon) return tickets > 0 ? price(1, once, 0) : price(0, once, once.count);
  if (kind !== WishTreeCostType.TenSummon) return price(0, once, 0);
  const used = Math.min(tickets, 10);
  const full = (10 - used) * Math.floor(ten.count / 10);
  return price(used, ten, vip > 0 && share > 0 && vip >= vipNeed ? Math.floor((full * share) / 10_000) : full);
}
