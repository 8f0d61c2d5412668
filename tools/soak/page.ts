import { setImmediate, setTimeout } from 'node:timers/promises';
import { Driver } from '#boot/driver';
import { clock } from '#engine/Clock';
import { hooks } from '#engine/hooks';
import { loader } from '#engine/load/Loader';
import { LaunchConfig } from '#framework/config/LaunchConfig';
import { gameHooks } from '#framework/hooks';
import { SocketMgr } from '#framework/net/SocketMgr';
import { loadView, viewNames } from '#framework/view/viewSources';
import { enter, signUp } from '#tests/driver/enter';
import { startClient } from '#tests/driver/game';
import { Clock, SECOND } from '#world/Clock';
import { createSeededRandom } from '#world/kit/chance';
import { runDueCalls } from '#world/kit/timeline';
import { startWorld, type World } from '#world/world';
import { FakeNetwork } from './FakeNetwork';

const FRAME = 100;
/** Simulated loading errors: on average, one in this many files fails at its first request. */
const FILES_PER_FAILURE = 10;

/** State of the current soak test: its local server, simulated network, server time and errors. */
export const page = {
  world: null as unknown as World,
  network: null as unknown as FakeNetwork,
  /** Server time. Advances with the client's clock unless `isTimeStopped` is set. */
  time: 0,
  isTimeStopped: true,
  /** Game time at which the run fails because it takes too long. Compared with `network.now`. */
  end: Number.POSITIVE_INFINITY,
  errors: [] as string[],
};

let port = 0;
let lastFrame = 0;
/** Views that are being loaded, and number of pending HTTP requests. The game time waits for both. */
const views: Promise<unknown>[] = [];
let calls = 0;
const IDLE_CHECKS = 3;

/** Time limit of a run, in milliseconds of game time. Only a run that would never end exceeds the limit. */
const MAX_DURATION = 3_600_000;

/** Taps controls and enters texts in the simulated client. Also advances the time of client, network and server. */
export const driver: Driver = new Driver(async () => {
  await finishLoading();
  clock.step(FRAME);
  // Include the time that `driver.advance` has skipped since the last frame.
  const passed = clock.real.now - lastFrame;
  lastFrame = clock.real.now;
  if (!page.isTimeStopped) page.time += passed;
  // The server also does this every second of real time.
  runDueCalls(page.world);
  page.world.clock.tick();
  await page.network.pass(passed);
  if (page.network.now > page.end) {
    page.end = Number.POSITIVE_INFINITY;
    throw new Error(`The run exceeded its time limit. Open views: ${driver.views()}`);
  }
  await setImmediate();
});

/** Waits until the client has loaded everything, so that a run has the same result on every machine. */
async function finishLoading(): Promise<void> {
  // What has just arrived may lead to further requests, so check several times.
  for (let checks = 0; checks < IDLE_CHECKS; checks++) {
    const isIdle = await Promise.race([loader.idle().then(() => true), setImmediate(false)]);
    if (isIdle && views.length === 0 && calls === 0) continue;
    checks = -1;
    await Promise.all([loader.idle(), ...views.splice(0)]);
    if (calls > 0) await setTimeout(1);
  }
}

/** Lets the game run for `ms` milliseconds of its own time, frame by frame. */
export async function pass(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= FRAME) await driver.nextFrame();
}

/** Waits until the client has sent no request for a second: some features send further requests after a response. */
export async function waitForRequests(): Promise<void> {
  const { network } = page;
  for (let known = -1; known < network.requests; await pass(SECOND)) known = network.requests;
}

/** Starts a new server at the given time, and registers a new player who enters the main city. */
export async function enterNewWorld(
  name: string,
  time: number,
  random: () => number,
  prepare?: (world: World) => void,
): Promise<void> {
  Object.assign(page, { time, isTimeStopped: true, end: Number.POSITIVE_INFINITY, errors: [] });
  page.world = await startWorld({ port, clock: new Clock(() => page.time) });
  prepare?.(page.world);
  page.network = new FakeNetwork(page.world, random);
  if (port === 0) {
    port = Number(new URL(page.world.url).port);
    await openPage();
    await enter(driver, name);
  } else await signUp(driver, name);
  await driver.until(() => driver.views().includes('MainCityView'));
  page.end = page.network.now + MAX_DURATION;
}

async function openPage(): Promise<void> {
  await startClient({
    get url() {
      return page.world.url;
    },
  });
  Object.assign(navigator, { clipboard: { writeText: async () => {} } });
  SocketMgr.it.createSocket = () => page.network.createSocket();
  hooks.failed = (error, where) => {
    // Ignore missing resources: the test that opens all views finds them.
    if (where !== 'resources') page.errors.push(`${where}: ${(error as Error).stack ?? error}`);
  };
  const { viewAsked } = gameHooks;
  gameHooks.viewAsked = (name) => {
    viewAsked(name);
    if (viewNames().includes(name)) views.push(loadView(name));
  };
  const { fetch } = globalThis;
  globalThis.fetch = (...call) => {
    calls++;
    return fetch(...call).finally(() => calls--);
  };
  // The driver waits for missing controls for some frames and some seconds: count both in game time.
  performance.now = () => clock.real.now;
  // The number of log records depends on the real time. Their random ids would change all later random decisions.
  LaunchConfig.generateUUID = () => 'id';
  failOnce();
}

function failOnce(): void {
  const { requests } = loader;
  const { fetch } = requests;
  const asked = new Set<string>();
  requests.fetch = async (url) => {
    const isFirst = !asked.has(url);
    asked.add(url);
    if (isFirst && createSeededRandom(url)() < 1 / FILES_PER_FAILURE) throw new Error('simulated network failure');
    return fetch(url);
  };
}
