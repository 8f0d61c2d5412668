import { Second } from '#framework/constants';

/** Milliseconds until the player can share again. `last` is the time of the latest share. */
export const shareCooldown = (last: number, pauseSeconds: number, now: number): number =>
  Math.max(last + pauseSeconds * Second - now, 0);
