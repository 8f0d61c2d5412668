import { GameCmd } from '#platform/GameCmd';
import type { World } from '#world/world';
import { driver } from './headless';

/** To the very first moment of a later day, which the open game hears of. */
export async function skipDays({ clock }: World, days = 1): Promise<void> {
  const { newDay } = GameCmd;
  clock.leap(clock.startOf(clock.dayOf() + days) - clock.now());
  await driver.until(() => GameCmd.newDay !== newDay);
  await GameCmd.newDay;
  await driver.settle();
}
