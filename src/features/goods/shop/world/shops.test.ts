import { expect, it } from 'vitest';
import { SILK_COIN } from '#features/trade/silkRoad/world/caravan/caravan';
import { CmdCode } from '#protocol/codes';
import { DAY } from '#world/Clock';
import { DIAMONDS, ownedCount, resolveGoods } from '#world/kit/goods';
import { addGuildMember, guildsOnServer } from '#world/kit/guilds';
import { loadRows } from '#world/kit/tables';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { shopItemRef, shopRef } from '../tables';

const [GENERAL, MARKET, CARAVAN] = [1, 2, 30];
const [BRICKS, FOR_MEMBERS, TICKET] = [1002, 1012, 30001];
const shopRows = loadRows(shopRef);
const KEY = 200318;

const game = setUpPlayer();

it('resets rising prices and purchase limits the next day', async () => {
  Object.assign(game.player.record.items, { [DIAMONDS]: 300 });
  const buy = (count: number) =>
    game.client.send(CmdCode.ShopPurchaseItem, { shopId: GENERAL, shopItemRefId: BRICKS, count });
  await buy(6);
  expect(ownedCount(game.player, DIAMONDS)).toBe(300 - 5 * 20 - 30);
  for (const count of [5, -1, 0]) await expect(buy(count)).rejects.toBeDefined();
  await buy(4);
  expect(ownedCount(game.player, DIAMONDS)).toBe(300 - 250);
  game.clock.advance(DAY);
  expect((await game.client.send(CmdCode.ShopInfo, { shopId: GENERAL })).item).toContainEqual(
    expect.objectContaining({ shopItemRefId: BRICKS, purchaseTimes: 0 }),
  );
});

const wares = async () => (await game.client.send(CmdCode.ShopInfo, { shopId: MARKET })).item;
const purchase = (shopId: number, shopItemRefId: number) =>
  game.client.send(CmdCode.ShopPurchaseItem, { shopId, shopItemRefId, count: 1 });

it('refuses a purchase until the player has seen the new goods and prices', async () => {
  const { record } = game.player;
  record.level = 12;
  await wares();
  game.clock.advance(DAY);
  const pinned = shopRows.get(MARKET)!.fixedRefId;
  const [price] = resolveGoods(loadRows(shopItemRef).get(pinned)!.price);
  record.items[price!.id] = 1_000_000;
  await expect(purchase(MARKET, pinned)).rejects.toBeDefined();
  expect(record.items[price!.id]).toBe(1_000_000);
  await wares();
  await purchase(MARKET, pinned);
});

it('refuses a purchase that would take the coins reserved for the caravan', async () => {
  const { items } = Object.assign(game.player.record, { level: 100 });
  items[SILK_COIN] = 249;
  await expect(purchase(CARAVAN, TICKET)).rejects.toBeDefined();
  items[SILK_COIN] = 250;
  await purchase(CARAVAN, TICKET);
  expect(ownedCount(game.player, SILK_COIN)).toBe(50);
});

it("refuses to sell goods whose conditions the player doesn't meet", async () => {
  const { player } = game;
  Object.assign(player.record, { level: 12 });
  player.record.items[DIAMONDS] = 1000;
  await expect(purchase(GENERAL, FOR_MEMBERS)).rejects.toBeDefined();
  addGuildMember(guildsOnServer(player)[0]!, player);
  await purchase(GENERAL, FOR_MEMBERS);
  const onSale = await wares();
  player.record.level = 1;
  await expect(purchase(MARKET, onSale[0]!.shopItemRefId!)).rejects.toBeDefined();
});

it('sells only the current goods of the market, with their discount', async () => {
  game.player.record.level = 12;
  const { items } = game.player.record;
  const { item: onSale } = await game.client.send(CmdCode.ShopInfo, { shopId: MARKET });
  expect(onSale).toHaveLength(9);
  for (const row of loadRows(shopItemRef).filter(({ shopId }) => shopId === MARKET)) {
    const goods = onSale.find(({ shopItemRefId }) => shopItemRefId === row.id);
    const [price] = resolveGoods(row.price);
    const count = Math.min(row.amount, 3);
    items[price!.id] = 1_000_000;
    const sale = game.client.send(CmdCode.ShopPurchaseItem, { shopId: MARKET, shopItemRefId: row.id, count });
    if (goods) await sale;
    else await expect(sale).rejects.toBeDefined();
    const cost = goods ? Math.floor((price!.count * count * goods.discount) / 10_000) : 0;
    expect(items[price!.id]).toBe(1_000_000 - cost);
  }
});

it('refreshes the market for free first, then for a key, then for diamonds', async () => {
  Object.assign(game.player.record.items, { [DIAMONDS]: 60, [KEY]: 1 });
  const refresh = () => game.client.send(CmdCode.ShopRefresh, { shopId: MARKET });
  const left: number[][] = [];
  for (let i = 0; i < 5; i++) {
    await refresh();
    left.push([ownedCount(game.player, KEY), ownedCount(game.player, DIAMONDS)]);
  }
  expect(left.slice(1)).toEqual([
    [1, 60],
    [0, 60],
    [0, 40],
    [0, 0],
  ]);
  await expect(refresh()).rejects.toBeDefined();
  await expect(game.client.send(CmdCode.ShopRefresh, { shopId: GENERAL })).rejects.toBeDefined();
});
