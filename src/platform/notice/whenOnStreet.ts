import { ViewMgr } from '#framework/view/ViewMgr';
import { whenIdle } from '#framework/view/whenIdle';

const isOnStreet = (): boolean => ViewMgr.it.isOnStreet;

/**
 * Runs `show` as soon as the main city is the only open view and no guide is active. Use it for views that open without
 * a tap. Of several calls with the same `name`, only the last counts.
 */
export const whenOnStreet = (show: () => void, name?: string): void => whenIdle(isOnStreet, show, name);

/**
 * Resolves when the player is back in the main city and no other view is opening. Never resolves if the player leaves
 * the game before.
 */
export async function waitForStreet(): Promise<void> {
  await ViewMgr.it.idle();
  while (!isOnStreet()) {
    await new Promise<void>((resolve) => whenOnStreet(resolve));
    await ViewMgr.it.idle();
  }
}
