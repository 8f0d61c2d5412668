const DEFAULT_MAX = 99;

export interface CountLimits {
  /** Unit price. */
  readonly price: number;
  /** Balance to pay from. If undefined, the price doesn't limit the count. */
  readonly money?: number | undefined;
  /** Number of items that can be chosen even if the balance is too low. */
  readonly fixed?: number | undefined;
  /** Purchase limit; 0 = default limit of 99. */
  readonly max?: number | undefined;
}

/** Highest count that can be chosen. At least 1, because the purchase itself reports a balance that is too low. */
export function maxSelectableCount({ price, money, fixed, max }: CountLimits): number {
  const most = max || DEFAULT_MAX;
  const affordable = money === undefined || price <= 0 ? most : Math.floor(money / price);
  return Math.max(1, Math.min(fixed || affordable, most));
}
