import { ViewMgr } from '#framework/view/ViewMgr';
import { whenIdle } from '#framework/view/whenIdle';

const isOnStreet = (): boolean => ViewMgr.it.isOnStreet;

/** For what nobody tapped for: it is shown once she stands on the street, and nobody shows her around. */
export const whenOnStreet = (show: () => void, name?: string): void => whenIdle(isOnStreet, show, name);

/** What others open there at the same moment goes first. Never ends for somebody who leaves the game meanwhile. */
export async function backOnStreet(): Promise<void> {
  await ViewMgr.it.idle();
  while (!isOnStreet()) {
    await new Promise<void>((resolve) => whenOnStreet(resolve));
    await ViewMgr.it.idle();
  }
}
