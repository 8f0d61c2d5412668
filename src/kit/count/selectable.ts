const MOST = 99;

export interface Purse {
  /** The price of one. */
  readonly price: number;
  /** What there is to pay with; without it, money is no matter. */
  readonly money?: number | undefined;
  /** So many, whatever they cost. */
  readonly fixed?: number | undefined;
  /** 0 is no limit. */
  readonly max?: number | undefined;
}

/** How many can be chosen. One always can: the purchase itself tells what is missing. */
export function selectable({ price, money, fixed, max }: Purse): number {
  const most = max || MOST;
  const affordable = money === undefined || price <= 0 ? most : Math.floor(money / price);
  return Math.max(1, Math.min(fixed || affordable, most));
}
