import { Hour, Minute, Second } from '#framework/constants';

/**
 * Part of the time away that shops are paid for, in milliseconds. `away` comes in milliseconds, the limit `longest` in
 * seconds; the limit is rounded down to whole hours.
 */
const paidTime = (away: number, longest: number): number =>
  Math.max(0, Math.min(away, Math.floor((longest * Second) / Hour) * Hour));

/** Paid time away in whole minutes. */
export const paidOfflineMinutes = (away: number, longest: number): number =>
  Math.floor(paidTime(away, longest) / Minute);

/** Paid time away in hours for display, rounded down to one decimal. */
export const paidOfflineHours = (away: number, longest: number): number =>
  Math.floor((paidTime(away, longest) * 10) / Hour) / 10;
