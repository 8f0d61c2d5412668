import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { DIAMONDS, owned } from '../kit/goods';
import { newPlayer } from '../testing/newPlayer';

const [GENERAL, MARKET] = [1, 2];
const BRICKS = 1002;
const KEY = 200318;
const DAY = 86_400_000;

const game = newPlayer();

it('sells dearer and dearer up to the limit, and anew the next day', async () => {
  Object.assign(game.player.record.items, { [DIAMONDS]: 100 });
  const buy = (count: number) =>
    game.client.send(CmdCode.ShopPurchaseItem, { shopId: GENERAL, shopItemRefId: BRICKS, count });
  await buy(2);
  expect(owned(game.player, DIAMONDS)).toBe(100 - 20 - 30);
  for (const count of [2, -1, 0]) await expect(buy(count)).rejects.toBeDefined();
  await buy(1);
  expect(owned(game.player, DIAMONDS)).toBe(0);
  game.clock.advance(DAY);
  expect((await game.client.send(CmdCode.ShopInfo, { shopId: GENERAL })).item).toContainEqual(
    expect.objectContaining({ shopItemRefId: BRICKS, purchaseTimes: 0 }),
  );
});

it('refreshes for nothing first, then for a key, then for more and more diamonds', async () => {
  Object.assign(game.player.record.items, { [DIAMONDS]: 60, [KEY]: 1 });
  const refresh = () => game.client.send(CmdCode.ShopRefresh, { shopId: MARKET });
  const left: number[][] = [];
  for (let i = 0; i < 5; i++) {
    await refresh();
    left.push([owned(game.player, KEY), owned(game.player, DIAMONDS)]);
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
