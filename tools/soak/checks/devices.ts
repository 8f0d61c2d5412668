import { GlobalData } from '#data/player/GlobalData';
import { ENetStatus, SocketMgr } from '#framework/net/SocketMgr';
import { GameMgr } from '#platform/procedure/GameMgr';
import { logInAgain } from '#tests/driver/enter';
import { clearLocalStorage } from '#tests/driver/game';
import { MINUTE, SECOND } from '#world/Clock';
import type { Player } from '#world/Player';
import { IGNORED_FIELDS as UNREQUESTED_FIELDS } from '../compareWithServer';
import { copyRecord } from '../copyRecord';
import type { Finger } from '../Finger';
import { findDifferences, readProxyData } from '../held';
import { logInElsewhere } from '../logInElsewhere';
import { driver, page, pass, waitForRequests } from '../page';
import { wander } from '../wander';

/** Number of taps before the player changes the device. */
const TAPS = 133;
/** Time in which a device notices that it has lost the connection, and tries to reconnect. */
const TIME_TO_NOTICE = 3 * MINUTE;
/** Fields that may differ between two logins. The comments give the reasons. */
const IGNORED_FIELDS = [
  ...UNREQUESTED_FIELDS.map(({ source }) => new RegExp(source.replace('^', '^data\\.'))),
  // Each login shows another of the popups.
  /\.LoginGuests$/,
  /^data\.SpringProxy\.isPopup/,
  // Gold: the client adds the income of some seconds itself. The record contains the exact amount.
  /^data\.ItemProxy\.bag\.100001\.count/,
  // Session.
  /^data\.LoginGameProxy\.session/,
  /^record\.visit/,
  // Pair of outfits to vote for: random at each request.
  /^record\.features\.fashionLikes\.pair/,
];

/**
 * Plays with random taps on a device, until the player logs in on another one. The first device must stop. A new
 * device must then show the same data as the first device would show after logging in again.
 */
export async function findFaults(seed: number): Promise<readonly string[]> {
  const faults: string[] = [];
  let taps = 0;
  await wander(seed, async (finger, player) => {
    // A random tap may have logged the player out: that ends the run.
    if (driver.views().includes('LoginView')) return;
    if (++taps % TAPS === 0) faults.push(...(await changeDevice(`player${seed}`, player, finger)));
    else finger.move();
  });
  return [...faults, ...page.errors];
}

async function changeDevice(name: string, player: Player, finger: Finger): Promise<string[]> {
  const { world, network } = page;
  page.isTimeStopped = true;
  // Advance to the next full minute, when the server pays the income of players who are online.
  world.clock.advance(MINUTE - (world.clock.now() % MINUTE));
  finger.move();
  const fault = network.disturb();
  await pass(SECOND);
  logInElsewhere(player);
  const record = copyRecord(player);
  await pass(TIME_TO_NOTICE);
  const changes = findDifferences(record, copyRecord(player));
  const faults = changes.map((change) => `The old device goes on after ${fault}: ${change}`);
  if (SocketMgr.it.netStatus !== ENetStatus.Idle) faults.push(`The old device is still logged in after ${fault}`);
  network.heal();

  const before = await logIn(name, player);
  logInElsewhere(player);
  clearLocalStorage();
  const after = await logIn(name, player);
  page.isTimeStopped = false;
  return [...faults, ...findDifferences(before, after, IGNORED_FIELDS)];
}

/** Logs in and closes all popups. Returns the data of client and server. */
async function logIn(name: string, player: Player): Promise<object> {
  GameMgr.it.forceExitGame();
  await pass(SECOND);
  await logInAgain(driver, name);
  do {
    await pass(SECOND);
    for (const view of driver.views().slice(1).reverse()) await driver.closeView(view);
  } while (!driver.isGreeted());
  await waitForRequests();
  return {
    data: readProxyData(),
    own: GlobalData.player.vo,
    record: copyRecord(player),
  };
}
