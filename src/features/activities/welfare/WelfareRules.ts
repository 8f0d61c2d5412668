import { Day, Second } from '#framework/constants';

/** Types of requests in the monthly sign-in: free, for a missed day, or for the second gift of the day */
export enum eMonthSignlnSendState {
  FREE_CHECK_IN = 1,
  /** Signs in for a missed day, for a price. */
  SUPPLEMENTARY_SIGNATURE = 2,
  ONCE_AGAIN = 3,
}

/** State of today's second sign-in gift: 1 = claimable, 2 = claimed. Messages contain 0 until the player pays. */
export enum eMonthSignlnSignInAgain {
  IS_CHECK_IN = 1,
  YI_CHECK_IN = 2,
}

/** State of a sign-in day, in this order: unavailable, claimable, missed but for sale, second gift left, completed. */
export enum eMonthSignlnState {
  NO_TO_RECEIVE = 0,
  CAN_RECEIVE = 1,
  SIGNATURE = 2,
  CONTINUE_RECEIVE = 3,
  SIGNAED = 4,
}

/** The player's progress in the monthly sign-in. Days are completed in order. Ids belong to `monthSignInRef`. */
export interface MonthSignProgress {
  /** Id of the sign-in day that belongs to today's date. The player can't sign later days yet. */
  readonly progressRefId: number;
  /** Id of the sign-in day that is free today. Lower than `progressRefId` if the player has missed days. */
  readonly todayRefId: number;
  /** Row id of the last day that the player signed in for; 0 if there is none in this round. */
  readonly currRefId: number;
  readonly signIn: boolean;
  readonly signInAgain: number;
}

export const SIGN_IN_ROUND_DAYS = 30;

/** Converts a row id of the monthly sign-in to the day in its 30-day round, from 1 to 30. */
export const signInDayOf = (refId: number): number => refId % SIGN_IN_ROUND_DAYS || SIGN_IN_ROUND_DAYS;

/** State of a day in the monthly sign-in, such as claimable or missed. `refId` is the day's row id. */
export function signInStateOf(refId: number, sign: MonthSignProgress): eMonthSignlnState {
  const { progressRefId, todayRefId, currRefId, signIn, signInAgain } = sign;
  const isToday = refId === todayRefId;
  if (isToday && signIn && signInAgain !== eMonthSignlnSignInAgain.YI_CHECK_IN)
    return eMonthSignlnState.CONTINUE_RECEIVE;
  if (currRefId >= refId) return eMonthSignlnState.SIGNAED;
  if (isToday && !signIn) return eMonthSignlnState.CAN_RECEIVE;
  const isMissed = signIn && currRefId + 1 === refId && currRefId < progressRefId;
  return isMissed ? eMonthSignlnState.SIGNATURE : eMonthSignlnState.NO_TO_RECEIVE;
}

/** Number of missed days that the player has paid for today. Each of them costs more than the one before. */
export const daysBoughtToday = ({ currRefId, todayRefId }: MonthSignProgress): number =>
  currRefId === 0 ? 0 : currRefId - todayRefId;

/** Converts the hours of a timed gift, "start_end" in seconds after midnight, to milliseconds. */
export function parseGiftHours(rewardTime: string): readonly [start: number, end: number] {
  const [start = 0, end = 0] = rewardTime.split('_').map((seconds) => Number.parseInt(seconds, 10) * Second);
  return [start, end];
}

/** Whether a timed gift can be claimed now. `elapsed` is the time since midnight in milliseconds. */
export function isGiftTime(rewardTime: string, elapsed: number): boolean {
  const [start, end] = parseGiftHours(rewardTime);
  return start <= elapsed && elapsed <= end;
}

interface GiftNow<T> {
  /** Gift that can be claimed now, otherwise the next one. */
  readonly gift: T;
  readonly isOpen: boolean;
  /** Time at which `isOpen` changes because the gift opens or closes, in milliseconds since the last midnight */
  readonly until: number;
}

/** Finds the gift that can be claimed now or next. `gifts`: sorted by time; `elapsed`: milliseconds since midnight. */
export function findTimedGift<T extends { readonly rewardTime: string }>(
  gifts: readonly T[],
  elapsed: number,
): GiftNow<T> | null {
  const open = gifts.find(({ rewardTime }) => isGiftTime(rewardTime, elapsed));
  if (open) return { gift: open, isOpen: true, until: parseGiftHours(open.rewardTime)[1] + 1 };
  const startOf = ({ rewardTime }: T): number => parseGiftHours(rewardTime)[0];
  const next = gifts.find((gift) => startOf(gift) > elapsed);
  if (next) return { gift: next, isOpen: false, until: startOf(next) };
  const [first] = gifts;
  return first ? { gift: first, isOpen: false, until: startOf(first) + Day } : null;
}

/** Weekend gift of a weekday (1 = Monday): 1 = Saturday's gift, 2 = Sunday's, 3 = Monday's, 0 = none. */
export const weekendGiftOf = (weekday: number): number => ({ 6: 1, 7: 2, 1: 3 })[weekday] ?? 0;

/** Number of days until the player can claim a weekend gift. Don't show the result on the gift's own day. */
export function daysToWeekendGift(sort: number, weekday: number, isTaken: boolean): number {
  const isPast = sort === 1 && (weekday === 7 || (isTaken && weekday > 1));
  return sort + 5 - weekday + (isPast ? 7 : 0);
}
