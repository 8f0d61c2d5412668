import { setTimeout } from 'node:timers/promises';
import { Driver } from '#boot/driver';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';

/** Plays the game in Node.js. Game time stands still except while a method of the driver waits or skips time. */
export const driver = new Driver(async () => {
  await loader.idle();
  clock.step(1000 / 60);
  await setTimeout(1);
});
