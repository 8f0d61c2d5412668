import { GameCmd } from '#platform/GameCmd';
import type { World } from '#world/world';
import { driver } from './headless';

/** Moves the server's clock to the start of a later day, by default the next, and waits for the client's update. */
export async function skipToMidnight({ clock }: World, days = 1): Promise<void> {
  const { newDay } = GameCmd;
  clock.leap(clock.startOf(clock.dayOf() + days) - clock.now());
  await driver.until(() => GameCmd.newDay !== newDay);
  await GameCmd.newDay;
  await driver.settle();
}
