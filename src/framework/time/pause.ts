import { clock } from '#engine/Clock';

/** Between two questions to a service: no slow motion makes it longer. */
export const pause = (ms: number): Promise<void> => new Promise((resolve) => clock.real.once(ms, {}, resolve));
