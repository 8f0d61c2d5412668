import { afterEach, beforeEach, expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { MONEY } from '../kit/goods';
import type { Player } from '../Player';
import { Client } from '../testing/Client';
import { startWorld, type World } from '../world';

const TEA = 200305;
const MIRROR = 200313;
const IRON = 200009;
const ROSE = 200127;
const KEY = 200318;

let world: World;
let client: Client;
let player: Player;

beforeEach(async () => {
  world = await startWorld({ port: 0 });
  client = await Client.login(world, 'a');
  player = world.players.get((await client.register()).player!.playerId)!;
  Object.assign(player.record.items, { [MONEY]: 0, [TEA]: 3, [MIRROR]: 2, [ROSE]: 2, [KEY]: 1 });
});
afterEach(() => world.close());

it('sells, splits and gives away what she has, and takes nothing when that is too little', async () => {
  await client.send(CmdCode.ItemSale, { itemRefId: TEA, saleCount: 2 });
  await client.send(CmdCode.ItemSplit, { split: [{ refId: MIRROR, count: 2 }] });
  const { reward } = await client.send(CmdCode.ItemUse, { itemRefId: ROSE, useCount: 1, extParams: '{id:77}' });
  const left = { [TEA]: 1, [MIRROR]: 0, [ROSE]: 1, [KEY]: 1, [MONEY]: 600, [IRON]: 6 };
  expect([reward, player.record.items]).toMatchObject([[], left]);

  const tooMuch = [
    { refId: TEA, count: 1 },
    { refId: MIRROR, count: 1 },
  ];
  await expect(client.send(CmdCode.ItemSplit, { split: tooMuch })).rejects.toBeDefined();
  await expect(client.send(CmdCode.ItemSale, { itemRefId: KEY, saleCount: 1 })).rejects.toBeDefined();
  await expect(client.send(CmdCode.ItemSale, { itemRefId: TEA, saleCount: -1 })).rejects.toBeDefined();
  expect(player.record.items).toMatchObject(left);
});
