import { setTimeout } from 'node:timers/promises';
import { Driver } from '#boot/driver';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';

/**
 * Plays the game in Node.js. Game time advances only while the driver waits, frame by frame, after all pending files
 * have loaded.
 */
export const driver = new Driver(async () => {
  await loader.idle();
  clock.step(1000 / 60);
  await setTimeout(1);
});
