interface Cut {
  readonly playerId: number;
  readonly count: number;
}

interface Offer {
  readonly price: number;
  readonly limit: number;
}

/** What all cuts together leave of the price. */
export const priceLeft = ({ price }: Offer, cuts: readonly Pick<Cut, 'count'>[]): number =>
  price - cuts.reduce((sum, { count }) => sum + count, 0);

export const hasCut = (cuts: readonly Pick<Cut, 'playerId'>[], playerId: number): boolean =>
  cuts.some((cut) => cut.playerId === playerId);

/** Who has haggled may buy, and so may everybody once nobody can haggle any more. */
export const mayBuy = ({ limit }: Offer, cuts: readonly Pick<Cut, 'playerId'>[], playerId: number): boolean =>
  cuts.length >= limit || hasCut(cuts, playerId);
