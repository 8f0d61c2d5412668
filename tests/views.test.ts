import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { hooks } from '#engine/hooks';
import { startWorld, type World } from '../world/world';
import { enter } from './driver/enter';
import { startClient } from './driver/game';
import { driver } from './driver/headless';

const failures: string[] = [];
let world: World;

beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  hooks.failed = (error, where) => void failures.push(`${where}: ${(error as Error).stack}`);
  world = await startWorld({ port: 0 });
  await startClient(world);
  await enter(driver);
});
afterAll(() => world.close());

async function openAndClose(view: string): Promise<void> {
  try {
    await driver.open(view);
    await driver.advance(500);
  } catch (error) {
    failures.push(`${view}, with what samples.ts of its feature hands it: ${(error as Error).stack}`);
  }
  for (const open of driver.views().reverse()) await driver.closeView(open);
  await driver.advance(500);
}

it('opens and closes every view without an error, and without a trace the second time', async () => {
  const views = await driver.allViews();
  for (const view of views) await openAndClose(view);
  expect(failures).toEqual([]);
  const traces = [];
  for (const view of views) {
    const before = driver.counts();
    await openAndClose(view);
    const after = driver.counts();
    if (JSON.stringify(after) !== JSON.stringify(before)) traces.push({ view, before, after });
  }
  expect(traces).toEqual([]);
});
