import { Hour, Minute, Second } from '#framework/constants';

/**
 * Time in milliseconds for which the shops earn money while the player is offline. `away` is in milliseconds. The
 * maximum `longest` is in seconds, and is rounded down to whole hours.
 */
const paidTime = (away: number, longest: number): number =>
  Math.max(0, Math.min(away, Math.floor((longest * Second) / Hour) * Hour));

/** Whole minutes of offline income from shops. `away` is in milliseconds, the maximum `longest` in seconds. */
export const paidOfflineMinutes = (away: number, longest: number): number =>
  Math.floor(paidTime(away, longest) / Minute);

/** Hours of offline income, to one decimal. `away` is in milliseconds, the maximum `longest` in seconds. */
export const paidOfflineHours = (away: number, longest: number): number =>
  Math.floor((paidTime(away, longest) * 10) / Hour) / 10;
