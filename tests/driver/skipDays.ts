import { GameCmd } from '#platform/GameCmd';
import type { World } from '#world/world';
import { driver } from './headless';

/** Moves the clock to midnight at the start of a later day, and waits until the client has handled the new day. */
export async function skipDays({ clock }: World, days = 1): Promise<void> {
  const { newDay } = GameCmd;
  clock.leap(clock.startOf(clock.dayOf() + days) - clock.now());
  await driver.until(() => GameCmd.newDay !== newDay);
  await GameCmd.newDay;
  await driver.settle();
}
