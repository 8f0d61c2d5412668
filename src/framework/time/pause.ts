import { clock } from '#engine/Clock';

/**
 * Resolves after `ms` milliseconds, for example before a failed request is repeated. Slow motion in the game doesn't
 * make the pause longer.
 */
export const pause = (ms: number): Promise<void> => new Promise((resolve) => clock.real.once(ms, {}, resolve));
