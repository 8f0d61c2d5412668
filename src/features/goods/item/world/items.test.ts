import { beforeEach, expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { befriend } from '#world/kit/friends';
import { MONEY } from '#world/kit/goods';
import { addGuildMember, guildsOnServer } from '#world/kit/guilds';
import { addPartner } from '#world/kit/partners';
import { botsOf } from '#world/kit/people';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const TEA = 200305;
const MIRROR = 200313;
const IRON = 200009;
const ROSE = 200127;
const KEY = 200318;
const BRICKS = 200110;
const BOOK = 200401;
const PARTNER = 101;

const game = setUpPlayer();
beforeEach(async () => {
  Object.assign(game.player.record.items, { [MONEY]: 0, [TEA]: 3, [MIRROR]: 2, [ROSE]: 2, [KEY]: 1 });
});

it("updates the player's items after a sale, a split and a gift", async () => {
  await game.client.send(CmdCode.ItemSale, { itemRefId: TEA, saleCount: 2 });
  await game.client.send(CmdCode.ItemSplit, { split: [{ refId: MIRROR, count: 2 }] });
  const [friend] = botsOf(game.player);
  befriend(game.player, friend!);
  const { reward } = await game.client.send(CmdCode.ItemUse, {
    itemRefId: ROSE,
    useCount: 1,
    extParams: `{id:${friend!.id}}`,
  });
  const left = { [TEA]: 1, [MIRROR]: 0, [ROSE]: 1, [KEY]: 1, [MONEY]: 600, [IRON]: 6 };
  expect([reward, game.player.record.items]).toMatchObject([[], left]);

  const tooMuch = [
    { refId: TEA, count: 1 },
    { refId: MIRROR, count: 1 },
  ];
  await expect(game.client.send(CmdCode.ItemSplit, { split: tooMuch })).rejects.toBeDefined();
  await expect(game.client.send(CmdCode.ItemSale, { itemRefId: KEY, saleCount: 1 })).rejects.toBeDefined();
  await expect(game.client.send(CmdCode.ItemSale, { itemRefId: TEA, saleCount: -1 })).rejects.toBeDefined();
  expect(game.player.record.items).toMatchObject(left);
});

it.each([
  ['flowers', ROSE, 'flower'],
  ['construction materials', BRICKS, 'guildBuild'],
  ['training items', BOOK, 'training'],
])('counts each of several %s for tasks', async (_, item, action) => {
  const { client, player, world } = game;
  const [friend] = botsOf(player);
  befriend(player, friend!);
  addGuildMember(guildsOnServer(player)[0]!, player);
  addPartner(player, PARTNER);
  player.record.items[item] = 2;
  let counted = 0;
  world.events.on('happened', (_, what, count) => (counted += what === action ? count : 0));
  const chosen = item === BOOK ? PARTNER : friend!.id;
  await client.send(CmdCode.ItemUse, { itemRefId: item, useCount: 2, extParams: `{id:${chosen}}` });
  expect(counted).toBe(2);
});

it('refuses to use recruitment posters if the shops lack room for all new workers', async () => {
  const POSTER = 200304;
  Object.assign(game.player.record.items, { [MONEY]: 1_000_000, [POSTER]: 3 });
  await game.client.send(CmdCode.UnlockIndustry, { buildingRefId: 1 });
  await game.client.send(CmdCode.IndustryRecruitment, { buildingRefId: 1, count: 8 });
  const use = (useCount: number) => game.client.send(CmdCode.ItemUse, { itemRefId: POSTER, useCount, extParams: '' });
  await expect(use(3)).rejects.toBeDefined();
  const told = game.client.next(CmdCode.IndustryRecruitmentBc);
  await use(2);
  expect([(await told).workerNum, game.player.record.items[POSTER]]).toEqual([10, 1]);
});

it('counts money from income cards towards contests and tasks', async () => {
  const CARD = 200011;
  Object.assign(game.player.record.items, { [MONEY]: 500, [CARD]: 5 });
  await game.client.send(CmdCode.UnlockIndustry, { buildingRefId: 1 });
  const told: unknown[] = [];
  game.world.events.on('happened', (_, what, count) => what === 'earn' && told.push(count));
  await game.client.send(CmdCode.ItemUse, { itemRefId: CARD, useCount: 5, extParams: '' });
  const { progress } = await game.client.send(CmdCode.DollarRewardInfo, {});
  expect([game.player.record.items[MONEY], Number(progress), told]).toEqual([3000, 3000, [3000]]);
});
