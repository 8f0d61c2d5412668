import type { CmdPayType } from '#protocol/net';
import type { Player } from '../Player';
import { DIAMONDS, type Goods } from './goods';
import { productOf } from './products';

export interface Sale {
  /** Name of the item for its seller: mostly the id of its row. */
  readonly param: string;
  readonly productId: number;
}

/** Sells something for real money. */
export interface Seller {
  /**
   * Finds the item of an order. Returns nothing if an update has removed it: the player then gets diamonds for the
   * price.
   */
  find?(sale: Sale): unknown;
  /** Whether the player may buy the item now, at the price of this product. */
  check(player: Player, sale: Sale): boolean;
  /** Hands over a paid item and notifies the player, even if it has sold out or ended since the order. */
  deliver(player: Player, sale: Sale): void;
}

/**
 * All sellers that share a payment type; mostly there is only one. `find` decides which of them an order belongs to.
 */
class Counter implements Seller {
  readonly sellers = new Map<string, Seller>();

  private sellerFor = (sale: Sale): Seller | undefined =>
    [...this.sellers.values()].find(({ find }) => !find || find(sale));

  find = (sale: Sale): unknown => this.sellerFor(sale);
  check = (player: Player, sale: Sale): boolean => this.sellerFor(sale)?.check(player, sale) ?? false;
  deliver = (player: Player, sale: Sale): void => this.sellerFor(sale)?.deliver(player, sale);
}

const counters = new Map<number, Counter>();

/**
 * Registers a seller: `registerSeller(CmdPayType.MonthlyCard, { find, check, deliver })`. Sellers that share a payment type need
 * different names as `owner`.
 */
export function registerSeller(payType: CmdPayType, seller: Seller, owner = ''): void {
  const counter = counters.get(payType) ?? new Counter();
  counters.set(payType, counter);
  counter.sellers.set(owner, seller);
}

/** The price of a product in diamonds: a refund if the player has the item already, or can't use it any more. */
export function priceInDiamonds(productId: number): Goods[] {
  const { exchangeRate, payConfig } = productOf(productId)!;
  return [{ id: DIAMONDS, count: payConfig.price * exchangeRate }];
}

export const sellerOf = (payType: number): Required<Seller> | undefined => counters.get(payType);
