import { Second } from '#framework/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';

/** What client and world agree on about the fair. */

/** A draw takes it, and goods are given for it. */
export const FAIR_TOKEN = eCURRENCY_INITIAL_TYPE.CYCLICITY_ACTIVITY_ITEM;
/** So many can be bought at once. */
export const MOST_TOKENS = 99;

interface Shop {
  readonly startTime: number;
  /** How long the same goods stand there, in seconds. */
  readonly buttonIcon2: string;
}

export const periodLength = ({ buttonIcon2 }: Shop): number => Number(buttonIcon2) * Second;

/** Counted from 0, since the fair began. */
export const shopPeriodAt = (shop: Shop, time: number): number =>
  Math.floor((time - shop.startTime) / periodLength(shop));

/** The discount is what is left of the price, in tenths. */
export const discounted = (price: number, discount: number): number => Math.round((price * discount) / 10);

interface Visits {
  /** The day of the fair. */
  readonly today: number;
  /** On which she came, with those that she paid for later. */
  readonly loginDays: number;
  readonly loginReward: readonly number[];
}

/** Of the days that she missed only the next one can be bought. */
export function loginStateOf(
  days: number,
  { today, loginDays, loginReward }: Visits,
): 'later' | 'done' | 'ready' | 'missed' | 'locked' {
  if (days > today) return 'later';
  if (loginReward.includes(days)) return 'done';
  if (days <= loginDays) return 'ready';
  return days === loginDays + 1 ? 'missed' : 'locked';
}
