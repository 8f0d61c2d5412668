import { Second } from '#framework/constants';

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

/** Whether a gift of the day can be had so many milliseconds after midnight; the last one counts too. */
export function isInTime(rewardTime: string, elapsed: number): boolean {
  const [start = 0, end = 0] = rewardTime.split('_').map((seconds) => Number.parseInt(seconds, 10) * Second);
  return start <= elapsed && elapsed <= end;
}

/** The gift of the weekend that belongs to a weekday, Monday being 1; 0 for none. */
export const weekendGiftOf = (weekday: number): number => ({ 6: 1, 7: 2, 1: 3 })[weekday] ?? 0;
