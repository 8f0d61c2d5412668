import { Day, Second } from '#framework/constants';

/** How a day is signed, as messages have it. */
export enum eMonthSignlnSendState {
  FREE_CHECK_IN = 1,
  /** Pays for a day that was missed. */
  SUPPLEMENTARY_SIGNATURE = 2,
  ONCE_AGAIN = 3,
}

/** The second gift of a day, as messages have it; 0 while nothing has earned it. */
export enum eMonthSignlnSignInAgain {
  IS_CHECK_IN = 1,
  YI_CHECK_IN = 2,
}

/** What a day of the month offers. */
export enum eMonthSignlnState {
  NO_TO_RECEIVE = 0,
  CAN_RECEIVE = 1,
  SIGNATURE = 2,
  CONTINUE_RECEIVE = 3,
  SIGNAED = 4,
}

/** How far she has signed, in rows of the table. Whoever misses a day goes on with the next row, and can buy the rest. */
export interface MonthSign {
  /** The last row that can be reached today. */
  readonly progressRefId: number;
  /** The row that today's free sign takes, or took. */
  readonly todayRefId: number;
  /** The last one signed; 0 before the first. */
  readonly currRefId: number;
  readonly signIn: boolean;
  readonly signInAgain: number;
}

export const MONTH_DAYS = 30;

export const dayOfMonth = (refId: number): number => refId % MONTH_DAYS || MONTH_DAYS;

export function signStateOf(refId: number, sign: MonthSign): eMonthSignlnState {
  const { progressRefId, todayRefId, currRefId, signIn, signInAgain } = sign;
  const isToday = refId === todayRefId;
  if (isToday && signIn && signInAgain !== eMonthSignlnSignInAgain.YI_CHECK_IN)
    return eMonthSignlnState.CONTINUE_RECEIVE;
  if (currRefId >= refId) return eMonthSignlnState.SIGNAED;
  if (isToday && !signIn) return eMonthSignlnState.CAN_RECEIVE;
  const isMissed = signIn && currRefId + 1 === refId && currRefId < progressRefId;
  return isMissed ? eMonthSignlnState.SIGNATURE : eMonthSignlnState.NO_TO_RECEIVE;
}

/** How many missed days she bought today: the next one costs more. */
export const boughtToday = ({ currRefId, todayRefId }: MonthSign): number =>
  currRefId === 0 ? 0 : currRefId - todayRefId;

/** From when to when a gift of the day can be had, in milliseconds after midnight; the last one counts too. */
export function hoursOf(rewardTime: string): readonly [start: number, end: number] {
  const [start = 0, end = 0] = rewardTime.split('_').map((seconds) => Number.parseInt(seconds, 10) * Second);
  return [start, end];
}

export function isInTime(rewardTime: string, elapsed: number): boolean {
  const [start, end] = hoursOf(rewardTime);
  return start <= elapsed && elapsed <= end;
}

interface GiftNow<T> {
  /** The one that can be had, else the next. */
  readonly gift: T;
  readonly isOpen: boolean;
  /** When it closes, or opens: after the midnight before. */
  readonly until: number;
}

/** What the house gives so many milliseconds after midnight, from gifts in the order of the day. */
export function giftAt<T extends { readonly rewardTime: string }>(
  gifts: readonly T[],
  elapsed: number,
): GiftNow<T> | null {
  const open = gifts.find(({ rewardTime }) => isInTime(rewardTime, elapsed));
  if (open) return { gift: open, isOpen: true, until: hoursOf(open.rewardTime)[1] + 1 };
  const startOf = ({ rewardTime }: T): number => hoursOf(rewardTime)[0];
  const next = gifts.find((gift) => startOf(gift) > elapsed);
  if (next) return { gift: next, isOpen: false, until: startOf(next) };
  const [first] = gifts;
  return first ? { gift: first, isOpen: false, until: startOf(first) + Day } : null;
}

/** The gift of the weekend that belongs to a weekday, Monday being 1; 0 for none. */
export const weekendGiftOf = (weekday: number): number => ({ 6: 1, 7: 2, 1: 3 })[weekday] ?? 0;

/** In how many days a gift of the weekend can be had, on a day that isn't its own. */
export function daysToWeekendGift(sort: number, weekday: number, isTaken: boolean): number {
  const isPast = sort === 1 && (weekday === 7 || (isTaken && weekday > 1));
  return sort + 5 - weekday + (isPast ? 7 : 0);
}
