import { afterAll, expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { startWorld } from '../world';
import { Client } from './Client';
import { setRichStart, setStartLevel } from './past';

const OPEN = 2;
const worlds: Awaited<ReturnType<typeof startWorld>>[] = [];
afterAll(() => Promise.all(worlds.map((world) => world.close())));

async function enter(prepare: (world: (typeof worlds)[number]) => void) {
  const world = await startWorld({ port: 0 });
  worlds.push(world);
  prepare(world);
  const [client, { record }] = await Client.enter(world, 'a');
  const { industry } = await client.send(CmdCode.BuildingInfoList, {});
  const { item } = await client.send(CmdCode.ItemList, {});
  return { level: record.level, shops: industry.filter(({ state }) => state === OPEN).length, items: item.length };
}

it('gives new players the shops and items of their start level', async () => {
  const young = await enter(() => {});
  const grown = await enter((world) => setStartLevel(world, 12));
  const rich = await enter(setRichStart);
  expect([young, grown, rich].map(({ level }) => level)).toEqual([1, 12, 30]);
  expect(young.shops).toBe(0);
  expect(grown.shops).toBeGreaterThan(0);
  expect(rich.shops).toBeGreaterThan(grown.shops);
  expect(rich.items).toBeGreaterThan(100);
});
