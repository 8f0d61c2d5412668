import { afterAll, expect, vi } from 'vitest';
import { hooks } from '#engine/hooks';
import { settings } from '#framework/config/settings';
import type { Player } from '../../world/Player';
import { startWorld, type World } from '../../world/world';
import { enter } from './enter';
import { startClient } from './game';
import { driver } from './headless';

/**
 * Brings a new player into her city, for all tests of a file: `const { player } = await play();`.
 * Whatever fails in the game until the last one has ended fails the file.
 */
export async function play(prepare?: (world: World) => void): Promise<{ world: World; player: Player }> {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  const world = await startWorld({ port: 0 });
  const failures: unknown[] = [];
  afterAll(async () => {
    await world.close();
    expect(failures).toEqual([]);
  });
  prepare?.(world);
  await startClient(world);
  hooks.failed = (error) => void failures.push(error);
  await enter(driver);
  await driver.until(() => driver.views().join() === 'MainCityView');
  const [player] = world.online();
  return { world, player: player! };
}

/** Lets her pay without money. */
export function paysWithoutMoney(world: World): void {
  const sandboxKey = 'key';
  Object.assign(world.options, { sandboxKey });
  Object.assign(settings, { sandboxKey });
}

/** Waits for what she won, and puts it away. */
export async function takeReward(): Promise<void> {
  await driver.until(() => driver.views().at(-1) === 'ItemRewardDialog');
  await driver.closeView('ItemRewardDialog');
  await driver.settle();
}

/** Waits until a control says that: on a busy machine answers come late. */
export async function reads(control: string, text: string): Promise<void> {
  const now = async (): Promise<string> => {
    await driver.settle();
    return driver.text(control);
  };
  await expect.poll(now, { timeout: 10_000 }).toBe(text);
}
