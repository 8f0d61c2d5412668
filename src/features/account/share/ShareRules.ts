import { Second } from '#framework/constants';

/** How long until the next share of a kind, in milliseconds. */
export const waitOf = (last: number, pauseSeconds: number, now: number): number =>
  Math.max(last + pauseSeconds * Second - now, 0);
