import { type Goods, parseRewards } from '#data/item/rewardText';
import type { RowOf } from '#data/ref/table';
import type { clothingSuitRef } from '#features/wardrobe/dress/tables';
import type { clothingSuitShowConfigRef, clothingSuitShowRef, clothingSuitShowSeatRef } from './tables';

export type Theme = RowOf<typeof clothingSuitShowRef>;
export type ShowSeat = RowOf<typeof clothingSuitShowSeatRef>;
export type ShowConfig = RowOf<typeof clothingSuitShowConfigRef>;
type Suit = Pick<
  RowOf<typeof clothingSuitRef>,
  'refId' | 'suitTypeRefId' | 'clothingSuitShowBuff' | 'clothingSuitFreeShowBuff'
>;

export enum SeatType {
  free = 1,
  theme = 2,
}

/** The owner of an empty seat. */
export const NOBODY = -1;

export const typesOf = ({ suitTypeRefId }: Theme): number[] => suitTypeRefId.split('_').map(Number);
export const fits = (theme: Theme, { suitTypeRefId }: Suit): boolean => typesOf(theme).includes(suitTypeRefId);

/** What a theme earns, and how much of it each minute before any suit is on. */
export const earningsOf = ({ showReward }: Theme): Goods => parseRewards(showReward)[0] ?? { id: 0, count: 0 };

/** What a suit adds while a theme runs, in percent. It doesn't matter on which seat. */
export const bonusOf = (theme: Theme, suit: Suit): number =>
  fits(theme, suit) ? suit.clothingSuitShowBuff : suit.clothingSuitFreeShowBuff;

/** So many percent of what a theme earns each minute. Percents are added before: so tenths stay exact. */
export const shareOf = (theme: Theme, percent: number): number => (earningsOf(theme).count * percent) / 100;
export const rateOf = (theme: Theme, bonus: number): number => shareOf(theme, 100 + bonus);

export interface Lent {
  readonly suit: Suit;
  readonly owner: number;
}

export interface Seated {
  readonly seat: number;
  readonly suit: number;
  /** Nothing for one of her own. */
  readonly owner?: number;
  readonly bonus: number;
}

/**
 * The best that she can put on: what fits the theme or was lent goes on its seats, everything else on the free ones. One
 * that somebody lends her is not shown twice.
 */
export function bestSeats(
  theme: Theme,
  seats: readonly ShowSeat[],
  own: readonly Suit[],
  lent: readonly Lent[],
): Seated[] {
  type Candidate = Omit<Seated, 'seat'>;
  const candidate = (suit: Suit, owner?: number): Candidate => ({
    suit: suit.refId,
    bonus: bonusOf(theme, suit),
    ...(owner !== undefined && { owner }),
  });
  const best = (all: readonly Candidate[]): Candidate[] => [...all].sort((a, b) => b.bonus - a.bonus);
  const on = (type: SeatType, all: readonly Candidate[]): Seated[] =>
    seats
      .filter((seat) => seat.type === type)
      .flatMap(({ clothingSuitShowSeatRefId: seat }, i) => (all[i] ? { seat, ...all[i] } : []));
  const fitting = own.filter((suit) => fits(theme, suit)).map((suit) => candidate(suit));
  const others = own.filter((suit) => !fits(theme, suit)).map((suit) => candidate(suit));
  const onTheme = on(SeatType.theme, best([...fitting, ...lent.map(({ suit, owner }) => candidate(suit, owner))]));
  const free = others.filter(({ suit }) => !onTheme.some((seated) => seated.suit === suit));
  return [...onTheme, ...on(SeatType.free, best(free))];
}

export const sumOf = (seated: readonly { readonly bonus: number }[]): number =>
  seated.reduce((sum, { bonus }) => sum + bonus, 0);

/** What waits for her. */
export interface Waiting {
  readonly minutes: number;
  readonly count: number;
}

/** The same some minutes later: no more comes once the limit is reached. */
export function grown({ minutes, count }: Waiting, passed: number, rate: number, limit: number): Waiting {
  const more = Math.max(0, Math.min(passed, limit - minutes));
  return { minutes: minutes + more, count: Math.round((count + more * rate) * 100) / 100 };
}
