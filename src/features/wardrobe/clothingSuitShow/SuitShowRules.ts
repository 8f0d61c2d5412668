import { type Goods, parseRewards } from '#data/item/rewardText';
import type { RowOf } from '#data/ref/table';
import type { clothingSuitRef } from '#features/wardrobe/dress/tables';
import type { clothingSuitShowConfigRef, clothingSuitShowRef, clothingSuitShowSeatRef } from './tables';

export type SuitShowTheme = RowOf<typeof clothingSuitShowRef>;
/** Table row of a display stand ("seat") in the suit show. Each stand shows one suit. */
export type SuitShowSeat = RowOf<typeof clothingSuitShowSeatRef>;
export type SuitShowConfig = RowOf<typeof clothingSuitShowConfigRef>;
type Suit = Pick<
  RowOf<typeof clothingSuitRef>,
  'refId' | 'suitTypeRefId' | 'clothingSuitShowBuff' | 'clothingSuitFreeShowBuff'
>;

export enum SeatType {
  free = 1,
  theme = 2,
}

/** Owner id that marks an empty display stand. */
export const NO_OWNER = -1;

/** Ids of the suit types that fit a theme. */
export const themeSuitTypes = ({ suitTypeRefId }: SuitShowTheme): number[] => suitTypeRefId.split('_').map(Number);
export const fitsTheme = (theme: SuitShowTheme, { suitTypeRefId }: Suit): boolean =>
  themeSuitTypes(theme).includes(suitTypeRefId);

/** Currency and amount that a theme earns per minute, without the bonuses of suits. */
export const themeIncome = ({ showReward }: SuitShowTheme): Goods => parseRewards(showReward)[0] ?? { id: 0, count: 0 };

/** Bonus in percent that a suit adds to the income while this theme is running. The same on each display stand. */
export const suitBonus = (theme: SuitShowTheme, suit: Suit): number =>
  fitsTheme(theme, suit) ? suit.clothingSuitShowBuff : suit.clothingSuitFreeShowBuff;

/** Income per minute from a bonus in percent. Add up bonuses, not incomes, to avoid floating-point errors. */
export const bonusIncome = (theme: SuitShowTheme, percent: number): number =>
  (themeIncome(theme).count * percent) / 100;
/** Total income per minute of a suit show. `bonus`: sum of the bonuses of all suits on display, in percent. */
export const incomeRate = (theme: SuitShowTheme, bonus: number): number => bonusIncome(theme, 100 + bonus);

export interface BorrowedSuit {
  readonly suit: Suit;
  readonly owner: number;
}

/** Suit on a display stand (`seat`) of the suit show, with its income bonus in percent. */
export interface DisplayedSuit {
  readonly seat: number;
  readonly suit: number;
  /** Id of the player who lent the suit. Undefined for the player's own suits. */
  readonly owner?: number;
  readonly bonus: number;
}

/** Selects the suits with the highest bonuses for all display stands. Only theme stands take borrowed suits. */
export function selectBestSuits(
  theme: SuitShowTheme,
  seats: readonly SuitShowSeat[],
  own: readonly Suit[],
  lent: readonly BorrowedSuit[],
): DisplayedSuit[] {
  type Candidate = Omit<DisplayedSuit, 'seat'>;
  const candidate = (suit: Suit, owner?: number): Candidate => ({
    suit: suit.refId,
    bonus: suitBonus(theme, suit),
    ...(owner !== undefined && { owner }),
  });
  const best = (all: readonly Candidate[]): Candidate[] => [...all].sort((a, b) => b.bonus - a.bonus);
  const on = (type: SeatType, all: readonly Candidate[]): DisplayedSuit[] =>
    seats
      .filter((seat) => seat.type === type)
      .flatMap(({ clothingSuitShowSeatRefId: seat }, i) => (all[i] ? { seat, ...all[i] } : []));
  const fitting = own.filter((suit) => fitsTheme(theme, suit)).map((suit) => candidate(suit));
  const others = own.filter((suit) => !fitsTheme(theme, suit)).map((suit) => candidate(suit));
  const onTheme = on(SeatType.theme, best([...fitting, ...lent.map(({ suit, owner }) => candidate(suit, owner))]));
  const free = others.filter(({ suit }) => !onTheme.some((seated) => seated.suit === suit));
  return [...onTheme, ...on(SeatType.free, best(free))];
}

/** Total income bonus of all suits on display, in percent. */
export const sumSuitBonuses = (seated: readonly { readonly bonus: number }[]): number =>
  seated.reduce((sum, { bonus }) => sum + bonus, 0);

/** Income that the player hasn't collected yet. */
export interface UncollectedIncome {
  readonly minutes: number;
  readonly count: number;
}

/** Adds the income of `passed` more minutes. Income stops accumulating after `limit` minutes in total. */
export function accrueIncome(
  { minutes, count }: UncollectedIncome,
  passed: number,
  rate: number,
  limit: number,
): UncollectedIncome {
  const more = Math.max(0, Math.min(passed, limit - minutes));
  return { minutes: minutes + more, count: Math.round((count + more * rate) * 100) / 100 };
}
