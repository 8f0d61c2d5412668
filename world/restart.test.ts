import { cpSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, it, vi } from 'vitest';
import { Clock, DAY, MINUTE, SECOND } from './Clock';
import type { WorldData } from './Store';
import { setStartLevel } from './testing/past';
import { createWorld, World } from './world';

/** Start of a Monday in server time. */
const MONDAY = Date.UTC(2026, 5, 7, 16);
/** Days from the server's opening to the end of the first theatre season. */
const SEASON_END = 16;

const folder = mkdtempSync(join(tmpdir(), 'world-'));
afterAll(() => rmSync(folder, { recursive: true }));

/** Runs a server from one time to another. Returns the saved data. */
async function run(name: string, from: number, to: number, prepare?: (world: World) => void): Promise<WorldData> {
  const clock = new Clock(() => from);
  const world = await createWorld({ dataDir: join(folder, name), clock });
  prepare?.(world);
  clock.advance(to - from);
  world.store.save();
  await world.close();
  return world.store.data;
}

it('makes up for everything that was due while the server was off', async () => {
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
  const [stop, end] = [MONDAY - 3 * MINUTE, MONDAY + 3 * MINUTE];
  await run('before', stop - MINUTE, stop, (world) => {
    world.store.data.openTime = MONDAY - SEASON_END * DAY;
    setStartLevel(world, 30);
    world.createRole('1_mei', 128);
  });
  for (const name of ['on', 'off']) cpSync(join(folder, 'before'), join(folder, name), { recursive: true });
  expect(await run('off', end, end)).toEqual(await run('on', stop, end));
});

it('runs daily resets that a new server missed because it stopped within its first minute', async () => {
  await run('new', MONDAY - SECOND, MONDAY - SECOND);
  const world = new World({ dataDir: join(folder, 'new'), clock: new Clock(() => MONDAY + SECOND) });
  const reset = vi.fn();
  world.clock.each('day', reset);
  await world.loadFeatures();
  await world.close();
  expect(reset).toHaveBeenCalledOnce();
});
