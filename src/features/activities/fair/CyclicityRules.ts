import { Second } from '#framework/constants';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';

/** Item that players spend on draws and exchange for other items. */
export const FAIR_TOKEN = eCURRENCY_INITIAL_TYPE.CYCLICITY_ACTIVITY_ITEM;
/** Maximum number of tokens that can be bought at once. */
export const MAX_TOKEN_PURCHASE = 99;

interface Shop {
  readonly startTime: number;
  /** Seconds after which the shop's goods change. Activities have no field for this, so `buttonIcon2` is used. */
  readonly buttonIcon2: string;
}

/** Length of a shop period, in milliseconds. The shop's goods change after each period. */
export const shopPeriodLength = ({ buttonIcon2 }: Shop): number => Number(buttonIcon2) * Second;

/** Index of the shop period at a server time, from 0. The shop's goods change when a new period begins. */
export const shopPeriodAt = (shop: Shop, time: number): number =>
  Math.floor((time - shop.startTime) / shopPeriodLength(shop));

/** Applies a discount. `discount` is the remaining price in tenths: 8 means 80%. */
export const discountedPrice = (price: number, discount: number): number => Math.round((price * discount) / 10);

interface Visits {
  /** Current day of the fair, counted from 1. */
  readonly today: number;
  /** Number of days on which the player logged in, including missed days that the player bought. */
  readonly loginDays: number;
  readonly loginReward: readonly number[];
}

/** State of the fair's reward for `days` login days. `missed`: can be bought. `locked`: buy earlier rewards first. */
export function loginRewardState(
  days: number,
  { today, loginDays, loginReward }: Visits,
): 'later' | 'done' | 'ready' | 'missed' | 'locked' {
  if (days > today) return 'later';
  if (loginReward.includes(days)) return 'done';
  if (days <= loginDays) return 'ready';
  return days === loginDays + 1 ? 'missed' : 'locked';
}
