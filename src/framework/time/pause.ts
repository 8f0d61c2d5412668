import { clock } from '#engine/Clock';

/** Waits between two requests to a service. Uses real time, which slow motion doesn't stretch. */
export const pause = (ms: number): Promise<void> => new Promise((resolve) => clock.real.once(ms, {}, resolve));
