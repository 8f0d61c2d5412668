import { clock } from '#engine/Clock';

/** Resolves after `ms` milliseconds of real time, even while the game runs in slow motion. */
export const pause = (ms: number): Promise<void> => new Promise((resolve) => clock.real.once(ms, {}, resolve));
