import { Hour, Minute, Second } from '#framework/constants';

/** The time away that is paid: as many whole hours at most as the grade allows, which says so in seconds. */
const countedTime = (away: number, longest: number): number =>
  Math.max(0, Math.min(away, Math.floor((longest * Second) / Hour) * Hour));

/** The shops are paid for whole minutes. */
export const offlineMinutes = (away: number, longest: number): number =>
  Math.floor(countedTime(away, longest) / Minute);

/** To be read, cut after one decimal. */
export const offlineHours = (away: number, longest: number): number =>
  Math.floor((countedTime(away, longest) * 10) / Hour) / 10;
