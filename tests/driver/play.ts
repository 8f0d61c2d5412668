import { afterAll, expect, vi } from 'vitest';
import { hooks } from '#engine/hooks';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { FuncOpenProxy } from '#features/town/funcOpen/FuncOpenProxy';
import { settings } from '#framework/config/settings';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { samplePeople } from '#kit/samplePeople';
import { OffLineUtils } from '#platform/notice/OffLineUtils';
import { GameMgr } from '#platform/procedure/GameMgr';
import { DAY } from '#world/Clock';
import { calendar } from '#world/kit/calendar';
import type { Player } from '#world/Player';
import { startTestWorld } from '#world/testing/past';
import type { World, WorldOptions } from '#world/world';
import { enter, logIn } from './enter';
import { forgetChoices, moveTo, startClient } from './game';
import { driver } from './headless';
import { toCity } from './toCity';

/** A process that plays several files starts the client once: each has a new player, in a new world. */
let isStarted = false;

/**
 * Brings a new player into her city, for all tests of a file: `const { player } = await play();`.
 * Whatever fails in the game until she has left it fails the file.
 */
export async function startTestGame(
  prepare?: (world: World) => void,
  options?: Partial<WorldOptions>,
): Promise<{ world: World; player: Player }> {
  const before = [settings, calendar, samplePeople].map((one) => [one, { ...one }] as const);
  const world = await startTestWorld(options);
  const failures: unknown[] = [];
  afterAll(async () => {
    vi.restoreAllMocks();
    vi.unstubAllGlobals();
    hush();
    GameMgr.it.forceExitGame();
    await driver.settle();
    await world.close();
    for (const [one, values] of before) Object.assign(one, values);
    expect(failures).toEqual([]);
  });
  hush();
  prepare?.(world);
  const isFirst = !isStarted;
  isStarted = true;
  if (isFirst) await startClient(world);
  else {
    moveTo(world);
    // The way out reads where everything is, now of this world.
    GameMgr.it.forceExitGame();
    forgetChoices();
    // Its players have the same numbers as those of the one before.
    Object.assign(FuncOpenProxy.re, { announced: new Map() });
  }
  hooks.failed = (error) => void failures.push(error);
  await (isFirst ? enter(driver) : logIn(driver, 'alin'));
  // Who begins on a higher level is greeted by one view after another, the first of them when the news have come.
  let isGreeted = false;
  void OffLineUtils.openOffLine().then(() => {
    isGreeted = true;
  });
  do await toCity(driver);
  while (!isGreeted && ViewMgr.it.isOnStreet);
  const [player] = world.online();
  return { world, player: player! };
}

const hush = (): void => void vi.spyOn(console, 'info').mockImplementation(() => {});

/** Lets her pay without money. */
export function paysWithoutMoney(world: World): void {
  const sandboxKey = 'key';
  Object.assign(world.options, { sandboxKey });
  Object.assign(settings, { sandboxKey });
}

/** Lets days pass, and asks which activities run then. */
export async function daysPass({ clock }: World, days = 1): Promise<void> {
  clock.leap(days * DAY);
  await syncServerTime();
  await DynamicActivityProxy.re.sendCmdGetDynamicActivityInfoReqMsg();
  await driver.settle();
}

/** Waits for what she won, and puts it away: also from below a dialog that came at the same moment. */
export async function closeRewardDialog(): Promise<void> {
  await driver.until(() => driver.views().includes('ItemRewardDialog'));
  await driver.closeView('ItemRewardDialog');
  await driver.settle();
}

/** New clothes are shown one by one, then all that came: puts them away, down to the view where she got them. */
export async function admire(from: string): Promise<void> {
  const top = (): string => driver.views().at(-1)!;
  await driver.until(() => top() !== from);
  while (top() !== from) {
    await driver.closeView(top());
    await driver.settle();
  }
}

/** Closes whatever has come over a view, one after the other. */
export async function closeViewsAbove(view: string): Promise<void> {
  await driver.settle();
  while (driver.views().lastIndexOf(view) < driver.views().length - 1) {
    await driver.closeView(driver.views().at(-1)!);
    await driver.settle();
    if (!driver.views().includes(view)) throw new Error(`${view} has closed`);
  }
}

/** Waits until a control says that: on a busy machine answers come late. */
export async function waitForText(control: string, text: string): Promise<void> {
  const now = async (): Promise<string> => {
    await driver.settle();
    return driver.text(control);
  };
  await expect.poll(now, { timeout: 10_000 }).toBe(text);
}
