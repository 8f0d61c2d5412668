import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { hooks } from '#engine/hooks';
import { gameHooks } from '#framework/hooks';
import { Clock } from '../world/Clock';
import { startWorld, type World } from '../world/world';
import { enter } from './driver/enter';
import { startClient } from './driver/game';
import { driver } from './driver/headless';

const failures: string[] = [];
let world: World;

beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  // The news of a new minute would look like a trace of the view that happens to be open.
  world = await startWorld({ port: 0, clock: new Clock(() => Date.UTC(2026, 5, 1, 4)) });
  await startClient(world);
  hooks.failed = (error, where) => void failures.push(`${where}: ${(error as Error).stack}`);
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
  // Some lead on to another one.
  do {
    for (const open of driver.views().reverse()) await driver.closeView(open);
    await driver.advance(500);
  } while (driver.views().length > 0);
  // Figures and their clothes are kept a while for the next view.
  gameHooks.collectGarbage();
}

it('holds no more after thirty views were opened twice than after the first time', async () => {
  const views = (await driver.allViews()).slice(0, 30);
  const held = [];
  for (const round of ['first', 'second']) {
    for (const view of views) await openAndClose(view);
    const { textures } = driver.counts();
    held.push({ textures, MB: driver.textureMB() });
    console.log(`${views.length} views, ${round} round: ${textures} textures, ${driver.textureMB().toFixed(1)} MB`);
  }
  expect(held[1]).toEqual(held[0]);
});

it('opens and closes every view without an error, and without a trace the second time', async () => {
  const views = await driver.allViews();
  for (const view of views) await openAndClose(view);
  expect(failures).toEqual([]);
  const traces: object[] = [];
  for (const view of views) {
    const before = driver.counts();
    await openAndClose(view);
    const isClean = (): boolean => JSON.stringify(driver.counts()) === JSON.stringify(before);
    // An answer may still be on its way.
    await driver.until(isClean).catch(() => traces.push({ view, before, after: driver.counts() }));
  }
  expect(traces).toEqual([]);
});
