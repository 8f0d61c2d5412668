import { setTimeout } from 'node:timers/promises';
import { Driver } from '#boot/driver';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';

/** Plays the game in Node.js. Its time passes only while the driver waits, and waits itself for files and the world. */
export const driver = new Driver(async () => {
  await loader.idle();
  clock.step(1000 / 60);
  await setTimeout(1);
});
