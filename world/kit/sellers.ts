import type { CmdPayType } from '#protocol/net';
import type { Player } from '../Player';

export interface Sale {
  /** What the seller calls the thing: most give the row's id. */
  readonly param: string;
  readonly productId: number;
}

/** Sells something for real money. */
export interface Seller {
  /** What is sold under that name. When an update has taken it away since it was ordered, its price comes as diamonds. */
  find?(sale: Sale): unknown;
  /** Whether she may buy this now, at the price of this product. */
  check(player: Player, sale: Sale): boolean;
  /** It is paid for: hands it over and tells her, whatever has sold out or ended since. */
  deliver(player: Player, sale: Sale): void;
}

const sellers = new Map<number, Seller>();

/**
 * Each kind of payment belongs to one seller: `sells(CmdPayType.MonthlyCard, { find, check, deliver })`. That is said while
 * its module loads, once for all worlds. Where two share one, their things have names of their own.
 */
export function sells(payType: CmdPayType, seller: Seller): void {
  const before = sellers.get(payType);
  sellers.set(payType, before ? eitherOf(before, seller) : seller);
}

/** What has no names is always there. */
const findAt = (seller: Seller, sale: Sale): unknown => (seller.find ? seller.find(sale) : sale);

function eitherOf(first: Seller, second: Seller): Seller {
  const whose = (sale: Sale): Seller => (findAt(first, sale) ? first : second);
  return {
    find: (sale) => findAt(whose(sale), sale),
    check: (player, sale) => whose(sale).check(player, sale),
    deliver: (player, sale) => whose(sale).deliver(player, sale),
  };
}

export const sellerOf = (payType: number): Seller | undefined => sellers.get(payType);
