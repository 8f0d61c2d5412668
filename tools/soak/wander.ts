import { getAwayRef } from '#data/ref/tables/tables';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { pickRandom } from '#framework/util/pickRandom';
import { ViewMgr } from '#framework/view/ViewMgr';
import { GameMgr } from '#platform/procedure/GameMgr';
import { DAY, SECOND } from '#world/Clock';
import { createSeededRandom } from '#world/kit/chance';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { Finger } from './Finger';
import { driver, enterNewWorld, page, pass } from './page';
import { startAnywhere } from './startAnywhere';
import { buyRandomProduct, grantRandomItem } from './surprises';

const START = Date.UTC(2026, 5, 1, 4);
const TAPS = 400;
const targets = loadRows(getAwayRef).map(({ id }) => id);

/**
 * Plays with random taps over a reliable connection, and often jumps to a random game feature. `move` replaces the tap,
 * for example to compare something before and after it.
 */
export async function wander(
  seed: number,
  move: (finger: Finger, player: Player) => unknown = (finger) => finger.move(),
): Promise<void> {
  const random = createSeededRandom('player', seed);
  Math.random = createSeededRandom('game', seed);
  try {
    await enterNewWorld(`player${seed}`, START, createSeededRandom('network', seed), (world) =>
      startAnywhere(world, random),
    );
    const [player] = page.world.online();
    page.isTimeStopped = false;
    const finger = new Finger(random, () => page.network.requests);
    for (let tap = 0; tap < TAPS; tap++) {
      // The player has logged out. End here: the next run needs an untouched login view.
      if (driver.views().includes('LoginView')) break;
      if (random() < 0.1) {
        ViewMgr.it.popAll();
        GetWayMgr.it.pushMediatorOfId(pickRandom(targets, random)!);
        await pass(SECOND);
      }
      if (random() < 0.05) grantRandomItem(player!, random);
      if (random() < 0.05) buyRandomProduct(player!, random);
      if (random() < 0.02) page.time += random() ** 3 * DAY;
      await move(finger, player!);
      await pass(random() ** 3 * SECOND);
    }
  } finally {
    GameMgr.it.forceExitGame();
    await driver.nextFrame();
    await page.world.close();
  }
}
