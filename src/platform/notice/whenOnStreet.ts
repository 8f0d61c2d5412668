import { ViewMgr } from '#framework/view/ViewMgr';
import { whenIdle } from '#framework/view/whenIdle';
import { GameMgr } from '../procedure/GameMgr';

const isOnStreet = (): boolean => ViewMgr.it.isOnStreet;

/** Runs `show` once only the main city is open and no guide is active. Replaces a waiting call of the same `name`. */
export const whenOnStreet = (show: () => void, name?: string): void => whenIdle(isOnStreet, show, name);

/** Resolves when only the main city is open and no view is opening. Never resolves if the player logs out first. */
export async function waitForStreet(session = GameMgr.it.session): Promise<void> {
  await ViewMgr.it.idle();
  while (!isOnStreet()) {
    await new Promise<void>((resolve) => whenOnStreet(resolve));
    await ViewMgr.it.idle();
  }
  if (session !== GameMgr.it.session) await new Promise(() => {});
}
