interface Suit {
  readonly sort: number;
  readonly suitIdNum: number;
  readonly shopItems: string;
}

/** Ids of the shop goods with which the player buys the pieces of a suit. */
export const pieceGoodsIds = ({ shopItems }: Pick<Suit, 'shopItems'>): number[] =>
  shopItems.split('#').filter(Boolean).map(Number);

/** Added to the sort value of locked suits, so that the list shows them after the unlocked suits. */
const LOCKED_OFFSET = 100;
/** Maximum number of locked suits that the shop lists. */
const MAX_LOCKED = 2;

/** Selects the incomplete suits to list, unlocked suits first. If all suits are complete, returns only the last one. */
export function selectShownSuits<S extends Suit>(
  suits: readonly S[],
  owned: number,
  isFull: (suit: S) => boolean,
): S[] {
  const isOpen = ({ suitIdNum }: S): boolean => suitIdNum <= owned;
  const rank = (suit: S): number => suit.sort + (isOpen(suit) ? 1 : LOCKED_OFFSET);
  const ordered = [...suits].sort((a, b) => rank(a) - rank(b));
  const wanted = ordered.filter((suit) => !isFull(suit));
  const tooFar = wanted.filter((suit) => !isOpen(suit))[MAX_LOCKED];
  const shown = tooFar ? wanted.slice(0, wanted.indexOf(tooFar)) : wanted;
  return shown.length > 0 ? shown : ordered.slice(-1);
}
