import { GameMgr } from '#platform/procedure/GameMgr';
import { DAY, MINUTE, SECOND } from '#world/Clock';
import { createSeededRandom } from '#world/kit/chance';
import { DIAMONDS, grant, MONEY } from '#world/kit/goods';
import type { Player } from '#world/Player';
import { setRichStart } from '#world/testing/past';
import type { World } from '#world/world';
import { compareWithServer, isLoggedOut, returnToGame, waitForReconnect } from '../compareWithServer';
import { Finger } from '../Finger';
import { OtherPlayers } from '../OtherPlayers';
import { driver, enterNewWorld, page, pass } from '../page';
import { buyRandomProduct, grantRandomItem } from '../surprises';

/** Possible start times, in China's time zone: noon, 23:58 and 4:58. Daily resets are at 0:00 and 5:00. */
const STARTS = [4, 15.97, 20.97].map((hour) => Date.UTC(2026, 5, 1) + hour * 60 * MINUTE);
const RENOWN = 100004;
const TAPS = 400;
/** Maximum age of the server in days. By then, all activities of the calendar have taken place twice. */
const MAX_SERVER_AGE = 180;
/**
 * Plays with random taps over an unreliable connection. Returns all errors, and the differences between the data of
 * client and server at the end.
 */
export async function findFaults(seed: number): Promise<readonly string[]> {
  const name = `player${seed}`;
  Math.random = createSeededRandom('game', seed);
  // In half of the runs, don't reload the data after a reconnect: a reload would hide missing broadcasts.
  GameMgr.it.refreshGame = seed % 2 === 0 ? async () => {} : GameMgr.prototype.refreshGame;
  try {
    const prepare = (world: World): void => {
      // The age of the server decides which activities are running.
      world.store.data.openTime -= Math.floor(createSeededRandom('age', seed)() * MAX_SERVER_AGE) * DAY;
      // In two of five runs, the player starts with much progress, and other players are active.
      if (seed % 5 > 2) setRichStart(world);
    };
    await enterNewWorld(name, STARTS[seed % STARTS.length]!, createSeededRandom('network', seed), prepare);
    const [player] = page.world.online();
    const faults = await tapAround(name, player!, createSeededRandom('player', seed));
    await waitForReconnect(name);
    const found = await compareWithServer(player!);
    return found.map((fault) => `${fault} (after the network faults ${faults})`);
  } finally {
    GameMgr.it.forceExitGame();
    await driver.nextFrame();
    await page.world.close();
  }
}

async function tapAround(name: string, player: Player, random: () => number): Promise<string[]> {
  const { network } = page;
  const upTo = (digits: number): number => Math.floor(10 ** (random() * digits));
  grant(player, [
    { id: MONEY, count: upTo(9) },
    { id: DIAMONDS, count: upTo(5) },
    { id: RENOWN, count: upTo(5) },
  ]);
  page.isTimeStopped = false;
  const faults: string[] = [];
  const others = player.hasPast ? new OtherPlayers(player, createSeededRandom('others', name)) : null;
  const finger = new Finger(random, () => network.requests);
  for (let tap = 0; tap < TAPS; tap++) {
    if (isLoggedOut()) await returnToGame(name);
    finger.move();
    others?.move();
    // Delay the network fault slightly, so that it is likely to happen while messages are on their way.
    if (random() < 0.03) network.later(random() * 300, () => faults.push(network.disturb()));
    if (random() < 0.05) grantRandomItem(player, random);
    if (random() < 0.02) buyRandomProduct(player, random);
    await pass(random() ** 3 * 2 * SECOND);
  }
  return faults;
}
