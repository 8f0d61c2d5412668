import { GameMgr } from '#platform/procedure/GameMgr';
import { DAY, HOUR, MINUTE, SECOND } from '#world/Clock';
import { createSeededRandom } from '#world/kit/chance';
import { runDueCalls } from '#world/kit/timeline';
import { compareWithServer, waitForReconnect } from '../compareWithServer';
import { Finger } from '../Finger';
import { OtherPlayers } from '../OtherPlayers';
import { driver, enterNewWorld, page, pass } from '../page';
import { startAnywhere } from '../startAnywhere';
import { buyRandomProduct, grantRandomItem } from '../surprises';

const START = Date.UTC(2026, 5, 1, 4);
const TAPS = 150;
/** Longest time that the comparison takes. */
const MARGIN = 5 * MINUTE;
/** Longest time for which the player's phone sleeps. */
const MAX_ABSENCE = 10 * DAY;

/**
 * Plays with random taps, lets the phone sleep for minutes or days, and reconnects. Returns all errors, and the
 * differences between the client's data and that of a new login.
 */
export async function findFaults(seed: number): Promise<readonly string[]> {
  const name = `player${seed}`;
  const random = createSeededRandom('absence', seed);
  Math.random = createSeededRandom('game', seed);
  try {
    await enterNewWorld(name, START, createSeededRandom('network', seed), (world) => startAnywhere(world, random));
    const [player] = page.world.online();
    page.isTimeStopped = false;
    const finger = new Finger(random, () => page.network.requests);
    const others = new OtherPlayers(player!, createSeededRandom('others', name));
    for (let tap = 0; tap < TAPS; tap++) {
      finger.move();
      others.move();
      if (random() < 0.1) grantRandomItem(player!, random);
      if (random() < 0.05) buyRandomProduct(player!, random);
      await pass(random() ** 3 * 2 * SECOND);
    }
    const absence = Math.floor(3 * MINUTE + random() ** 3 * MAX_ABSENCE);
    page.network.sleep();
    // Let the server notice that the connection is lost.
    await page.network.pass(SECOND);
    const { clock } = page.world;
    const end = clock.now() + absence;
    // Don't reconnect just before midnight: the new day would begin during the comparison.
    const isLate = clock.dayOf(end + MARGIN) > clock.dayOf(end);
    const slept = isLate ? absence + MARGIN : absence;
    for (let left = slept; left > 0; left -= HOUR) {
      page.time += Math.min(left, HOUR);
      runDueCalls(page.world);
      page.world.clock.tick();
      if (random() < 0.5) others.move();
    }
    await waitForReconnect(name);
    const found = await compareWithServer(player!);
    return found.map((fault) => `${fault} (after ${(absence / HOUR).toFixed(1)} hours)`);
  } finally {
    GameMgr.it.forceExitGame();
    await driver.nextFrame();
    await page.world.close();
  }
}
