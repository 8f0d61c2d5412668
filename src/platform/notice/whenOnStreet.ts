import { ViewMgr } from '#framework/view/ViewMgr';
import { whenIdle } from '#framework/view/whenIdle';

const isOnStreet = (): boolean => ViewMgr.it.isOnStreet;

/**
 * Runs `show` as soon as the player is on the street: only the main city is open, and no guide is active. Use this for
 * views that open without a tap. Of several calls with the same `name`, only the last counts.
 */
export const whenOnStreet = (show: () => void, name?: string): void => whenIdle(isOnStreet, show, name);

/**
 * Resolves when the player is back on the street: only the main city is open, and no view is opening. Never resolves if
 * the player logs out first.
 */
export async function waitForStreet(): Promise<void> {
  await ViewMgr.it.idle();
  while (!isOnStreet()) {
    await new Promise<void>((resolve) => whenOnStreet(resolve));
    await ViewMgr.it.idle();
  }
}
