import { afterAll, expect, vi } from 'vitest';
import { hooks } from '#engine/hooks';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { FuncOpenProxy } from '#features/town/funcOpen/FuncOpenProxy';
import { buildSettings } from '#framework/config/buildSettings';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { sampleBots } from '#kit/sampleBots';
import { OffLineUtils } from '#platform/notice/OffLineUtils';
import { GameMgr } from '#platform/procedure/GameMgr';
import { DAY } from '#world/Clock';
import { calendar } from '#world/kit/calendar';
import type { Player } from '#world/Player';
import { startTestWorld } from '#world/testing/past';
import type { World, WorldOptions } from '#world/world';
import { enter, signUp } from './enter';
import { clearLocalStorage, setPageAddress, startClient } from './game';
import { driver } from './headless';
import { returnToCity } from './returnToCity';

/** Whether an earlier test file has started the client, which all test files of this process share. */
let isStarted = false;

/** Starts a server and the client, with a new player in the main city. Any game error fails the test file. */
export async function startTestGame(
  prepare?: (world: World) => void,
  options?: Partial<WorldOptions>,
): Promise<{ world: World; player: Player }> {
  const before = [buildSettings, calendar, sampleBots].map((one) => [one, { ...one }] as const);
  const world = await startTestWorld(options);
  const failures: unknown[] = [];
  afterAll(async () => {
    vi.restoreAllMocks();
    vi.unstubAllGlobals();
    muteConsole();
    GameMgr.it.forceExitGame();
    await driver.settle();
    await world.close();
    for (const [one, values] of before) Object.assign(one, values);
    expect(failures).toEqual([]);
  });
  muteConsole();
  prepare?.(world);
  const isFirst = !isStarted;
  isStarted = true;
  if (isFirst) await startClient(world);
  else {
    setPageAddress(world);
    // Logging out also makes the client read the new server's configuration.
    GameMgr.it.forceExitGame();
    clearLocalStorage();
    // Forget earlier announcements of game features: the new player has the same ID as the previous one.
    Object.assign(FuncOpenProxy.re, { announced: new Map() });
  }
  hooks.failed = (error) => void failures.push(error);
  await (isFirst ? enter(driver) : signUp(driver, 'alin'));
  // Above level 1, popups open one after the other after a login. Close them until the last one has been shown.
  let isGreeted = false;
  void OffLineUtils.openOffLine().then(() => {
    isGreeted = true;
  });
  do await returnToCity(driver);
  while (!isGreeted && ViewMgr.it.isOnStreet);
  const [player] = world.online();
  return { world, player: player! };
}

const muteConsole = (): void => void vi.spyOn(console, 'info').mockImplementation(() => {});

/** Enables simulated payments in the client and on the server. */
export function enableSandboxPay(world: World): void {
  const sandboxKey = 'key';
  Object.assign(world.options, { sandboxKey });
  Object.assign(buildSettings, { sandboxKey });
}

/** Moves the server's clock forward by whole days, and reloads the list of running activities in the client. */
export async function advanceDays({ clock }: World, days = 1): Promise<void> {
  clock.leap(days * DAY);
  await syncServerTime();
  await DynamicActivityProxy.re.sendCmdGetDynamicActivityInfoReqMsg();
  await driver.settle();
}

/** Waits for the reward dialog and closes it, even if another dialog covers it. */
export async function closeRewardDialog(): Promise<void> {
  await driver.until(() => driver.views().includes('ItemRewardDialog'));
  await driver.closeView('ItemRewardDialog');
  await driver.settle();
}

/** Waits for the popups that present new clothes and rewards, and closes all views above `from`. */
export async function closeRewardsAbove(from: string): Promise<void> {
  const top = (): string => driver.views().at(-1)!;
  await driver.until(() => top() !== from);
  while (top() !== from) {
    await driver.closeView(top());
    await driver.settle();
  }
}

/** Closes all views above `view`. Throws if `view` closes, too. */
export async function closeViewsAbove(view: string): Promise<void> {
  await driver.settle();
  while (driver.views().lastIndexOf(view) < driver.views().length - 1) {
    await driver.closeView(driver.views().at(-1)!);
    await driver.settle();
    if (!driver.views().includes(view)) throw new Error(`${view} closed together with the views above it`);
  }
}

/** Waits until the whole text of a control equals `text`. Responses can take long on a busy machine. */
export async function waitForText(control: string, text: string): Promise<void> {
  const now = async (): Promise<string> => {
    await driver.settle();
    return driver.text(control);
  };
  await expect.poll(now, { timeout: 10_000 }).toBe(text);
}
