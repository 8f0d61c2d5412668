/** Milliseconds between two frames at least: screens that show 120 a second would wear the battery, and hurry timers. */
const LEAST = 10;
const LEAST_SLOW = 26;

/** Whether the screen asks for a frame too soon after the last one: the game has some 60 a second, in slow mode 30. */
export const isTooSoon = (passed: number, slow: boolean): boolean => passed < (slow ? LEAST_SLOW : LEAST);
