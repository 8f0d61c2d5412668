import type { CmdPayType } from '#protocol/net';
import type { Player } from '../Player';
import { DIAMONDS, type Goods } from './goods';
import { productOf } from './products';

/** Item that a player buys for real money, and the product that determines its price. */
export interface Sale {
  /** Identifies the item for its seller; mostly the id of a design-table row. */
  readonly param: string;
  readonly productId: number;
}

/** Checks and delivers the items that a feature sells for real money. */
export interface Seller {
  /**
   * Finds the item of an order. Returns a falsy value if an update has removed the item: the player then gets diamonds
   * worth the price.
   */
  find?(sale: Sale): unknown;
  /** Whether the player may buy the item now, and the product `sale.productId` has the item's price. */
  check(player: Player, sale: Sale): boolean;
  /**
   * Gives the player a paid item, and notifies the client. If the item has sold out or expired since the player placed
   * the order, the player must still get it, or a refund in diamonds.
   */
  deliver(player: Player, sale: Sale): void;
}

/**
 * Combines all sellers with the same payment type; mostly there is only one. An order belongs to the first seller whose
 * `find` returns an item.
 */
class SharedSeller implements Seller {
  readonly sellers = new Map<string, Seller>();

  private sellerFor = (sale: Sale): Seller | undefined =>
    [...this.sellers.values()].find(({ find }) => !find || find(sale));

  find = (sale: Sale): unknown => this.sellerFor(sale);
  check = (player: Player, sale: Sale): boolean => this.sellerFor(sale)?.check(player, sale) ?? false;
  deliver = (player: Player, sale: Sale): void => this.sellerFor(sale)?.deliver(player, sale);
}

const sellersByPayType = new Map<number, SharedSeller>();

/** Registers the seller for a payment type. Sellers that share a type need different names (`owner`). */
export function registerSeller(payType: CmdPayType, seller: Seller, owner = ''): void {
  const counter = sellersByPayType.get(payType) ?? new SharedSeller();
  sellersByPayType.set(payType, counter);
  counter.sellers.set(owner, seller);
}

/** Price of a product in diamonds: the refund if the player already has the paid item or can't use it any more. */
export function priceInDiamonds(productId: number): Goods[] {
  const { exchangeRate, payConfig } = productOf(productId)!;
  return [{ id: DIAMONDS, count: payConfig.price * exchangeRate }];
}

export const sellerOf = (payType: number): Required<Seller> | undefined => sellersByPayType.get(payType);
