/** What is shown of a collection, and which goods belong to one. */

interface Suit {
  readonly sort: number;
  readonly suitIdNum: number;
  readonly shopItems: string;
}

export const piecesOf = ({ shopItems }: Pick<Suit, 'shopItems'>): number[] =>
  shopItems.split('#').filter(Boolean).map(Number);

/** Suits to come are behind all that she can buy. */
const LATER = 100;
/** So many of them are shown. */
const PREVIEWS = 2;

/** Those that she still collects, and the next ones; of a full collection the last suit stays. */
export function shownSuits<S extends Suit>(suits: readonly S[], owned: number, isFull: (suit: S) => boolean): S[] {
  const isOpen = ({ suitIdNum }: S): boolean => suitIdNum <= owned;
  const rank = (suit: S): number => suit.sort + (isOpen(suit) ? 1 : LATER);
  const ordered = [...suits].sort((a, b) => rank(a) - rank(b));
  const wanted = ordered.filter((suit) => !isFull(suit));
  const tooFar = wanted.filter((suit) => !isOpen(suit))[PREVIEWS];
  const shown = tooFar ? wanted.slice(0, wanted.indexOf(tooFar)) : wanted;
  return shown.length > 0 ? shown : ordered.slice(-1);
}
