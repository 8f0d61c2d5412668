import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { MINUTE, SECOND } from './Clock';
import { type PlayerRecord, Store, type WorldData } from './Store';

let folder: string;
let file: string;
const open = () => new Store(folder, 0);
const savedTime = () => (JSON.parse(readFileSync(file, 'utf8')) as WorldData).openTime;

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'store-'));
  file = join(folder, 'world.json');
});
afterEach(() => rmSync(folder, { recursive: true }));

it('writes the same data as JSON.stringify', async () => {
  const player = { playerId: 1, account: '1_梅', visit: undefined, items: { 2: 3 } } as unknown as PlayerRecord;
  const players = [{}, { a: undefined, home: { name: '梅"街' }, b: [1] }].map((features) => ({ ...player, features }));
  const store = new Store(folder, 0, { ...new Store(undefined, 0).data, players: players as PlayerRecord[] });
  expect(JSON.parse(readFileSync(file, 'utf8'))).toEqual(JSON.parse(JSON.stringify(store.data)));
  await store.close();
});

it('saves changes within five seconds, even after a slow write', async () => {
  const time = vi.spyOn(performance, 'now').mockReturnValueOnce(0).mockReturnValueOnce(MINUTE);
  const store = open();
  time.mockRestore();
  vi.useFakeTimers();
  store.data.openTime = 1;
  store.changed();
  vi.advanceTimersByTime(5 * SECOND);
  vi.useRealTimers();
  await vi.waitFor(() => expect(savedTime()).toBe(1));
  await store.close();
});

it('never replaces a saved payment with the older data of a background write', async () => {
  const store = open();
  store.changed(0);
  await setTimeout();
  store.data.openTime = 1;
  store.save();
  await store.close();
  expect(savedTime()).toBe(1);
});

it.each([0, 1, -1])('uses the previous save if the newest was cut at position %i', async (end) => {
  const told = vi.spyOn(console, 'error').mockImplementation(() => {});
  const store = open();
  store.data.openTime = 1;
  store.save();
  store.data.openTime = 2;
  store.save();
  await store.close();
  const cut = readFileSync(file, 'utf8').slice(0, end);
  writeFileSync(file, cut);
  const next = open();
  expect(next.data.openTime).toBe(1);
  expect(told.mock.calls.join()).toContain('world.json is damaged');
  await next.close();
  const [evidence = ''] = readdirSync(folder).filter((name) => name.includes('damaged'));
  expect(readFileSync(join(folder, evidence), 'utf8')).toBe(cut);
  told.mockRestore();
});

it('refuses to start and changes nothing if all saves are damaged', async () => {
  const names = ['world.json', 'world.json.previous'];
  for (const name of names) writeFileSync(join(folder, name), '{');
  expect(open).toThrow('is damaged. Restore a backup');
  expect(names.map((name) => readFileSync(join(folder, name), 'utf8'))).toEqual(['{', '{']);
});
