/**
 * Minimum milliseconds between two frames. More frames, as on 120 Hz screens, would drain the battery and speed up
 * frame-based timers.
 */
const LEAST = 10;
const LEAST_SLOW = 26;

/**
 * Limits the game to 100 frames a second, or 38 in slow mode: common screens then show 60 and 30. `passed` is the time
 * since the last frame in milliseconds.
 */
export const isTooSoon = (passed: number, slow: boolean): boolean => passed < (slow ? LEAST_SLOW : LEAST);
