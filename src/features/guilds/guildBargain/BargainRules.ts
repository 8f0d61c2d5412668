interface Cut {
  readonly playerId: number;
  readonly count: number;
}

interface Offer {
  readonly price: number;
  readonly limit: number;
}

/** Current price of a guild bargain: the initial price minus the discounts that members have haggled. */
export const bargainPrice = ({ price }: Offer, cuts: readonly Pick<Cut, 'count'>[]): number =>
  price - cuts.reduce((sum, { count }) => sum + count, 0);

/** Whether the player has already lowered the price by haggling. */
export const hasHaggled = (cuts: readonly Pick<Cut, 'playerId'>[], playerId: number): boolean =>
  cuts.some((cut) => cut.playerId === playerId);

/** Whether a member may buy: only after haggling, or when the maximum number of members has haggled. */
export const canBuyBargain = ({ limit }: Offer, cuts: readonly Pick<Cut, 'playerId'>[], playerId: number): boolean =>
  cuts.length >= limit || hasHaggled(cuts, playerId);
