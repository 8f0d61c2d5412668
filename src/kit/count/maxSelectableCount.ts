const DEFAULT_MAX = 99;

/** Price, balance and purchase limit, which determine how many items the player can buy at once. */
export interface CountLimits {
  /** Price of one item. */
  readonly price: number;
  /** Balance to pay from. If undefined, the price doesn't limit the count. */
  readonly money?: number | undefined;
  /**
   * Number of items that the player can afford, if the caller has calculated it. Replaces the calculation from `money`
   * and `price`.
   */
  readonly fixed?: number | undefined;
  /** Purchase limit; 0 = default limit of 99. */
  readonly max?: number | undefined;
}

/** Returns the highest count that the player can choose: at least 1, even if the player can't afford it. */
export function maxSelectableCount({ price, money, fixed, max }: CountLimits): number {
  const most = max || DEFAULT_MAX;
  const affordable = money === undefined || price <= 0 ? most : Math.floor(money / price);
  return Math.max(1, Math.min(fixed || affordable, most));
}
