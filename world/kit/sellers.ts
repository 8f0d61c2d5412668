import type { CmdPayType } from '#protocol/net';
import type { Player } from '../Player';
import { DIAMONDS, type Goods } from './goods';
import { productOf } from './products';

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

/** All who share a kind of payment; most have one for themselves. Of several, each names its things. */
class Counter implements Seller {
  readonly sellers = new Map<string, Seller>();

  private whose = (sale: Sale): Seller | undefined =>
    [...this.sellers.values()].find(({ find }) => !find || find(sale));

  find = (sale: Sale): unknown => this.whose(sale);
  check = (player: Player, sale: Sale): boolean => this.whose(sale)?.check(player, sale) ?? false;
  deliver = (player: Player, sale: Sale): void => this.whose(sale)?.deliver(player, sale);
}

const counters = new Map<number, Counter>();

/** `sells(CmdPayType.MonthlyCard, { find, check, deliver })`. Those who share a kind of payment say who they are. */
export function sells(payType: CmdPayType, seller: Seller, owner = ''): void {
  const counter = counters.get(payType) ?? new Counter();
  counters.set(payType, counter);
  counter.sellers.set(owner, seller);
}

/** What she paid, in diamonds, where she can't have the thing itself: she has it already, or it counts no more. */
export function worthOf(productId: number): Goods[] {
  const { exchangeRate, payConfig } = productOf(productId)!;
  return [{ id: DIAMONDS, count: payConfig.price * exchangeRate }];
}

export const sellerOf = (payType: number): Required<Seller> | undefined => counters.get(payType);
