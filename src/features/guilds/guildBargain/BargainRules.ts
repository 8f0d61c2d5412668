interface Cut {
  readonly playerId: number;
  readonly count: number;
}

interface Offer {
  readonly price: number;
  readonly limit: number;
}

/** Current price, after the cuts by all members. */
export const priceLeft = ({ price }: Offer, cuts: readonly Pick<Cut, 'count'>[]): number =>
  price - cuts.reduce((sum, { count }) => sum + count, 0);

export const hasCut = (cuts: readonly Pick<Cut, 'playerId'>[], playerId: number): boolean =>
  cuts.some((cut) => cut.playerId === playerId);

/** Whether a member may buy: only after haggling, or when the maximum number of members has haggled. */
export const mayBuy = ({ limit }: Offer, cuts: readonly Pick<Cut, 'playerId'>[], playerId: number): boolean =>
  cuts.length >= limit || hasCut(cuts, playerId);
