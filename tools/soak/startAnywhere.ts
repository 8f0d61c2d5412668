import { DAY } from '#world/Clock';
import { setRichStart, setStartLevel } from '#world/testing/past';
import type { World } from '#world/world';

const MAX_LEVEL = 30;
/** Maximum age of the server in days. By then, all activities of the calendar have taken place. */
const MAX_SERVER_AGE = 100;

/** Gives a new server a random age, and lets players start with much progress or at a random level. */
export function startAnywhere(world: World, random: () => number): void {
  world.store.data.openTime -= Math.floor(random() * MAX_SERVER_AGE) * DAY;
  if (random() < 0.7) setRichStart(world);
  else setStartLevel(world, 1 + Math.floor(random() * MAX_LEVEL));
}
