import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { DAY } from '#world/Clock';
import { DIAMONDS, deduct, grant, ownedCount, RENOWN } from '#world/kit/goods';
import { deliverOrder } from '#world/kit/orders';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();
const { Diamond, DoubleDiamond, vipChargeGift } = CmdPayType;
const POSTCARD = 100052;

/** Orders a product, then reports the payment as the payment service does. */
async function pay(payType: number, productId: number, param?: string): Promise<void> {
  const { gameOrderId } = await game.client.send(CmdCode.GetGameOrderId, {
    payType,
    productId,
    payChannelId: 0,
    param,
  });
  game.player.world.events.emit('paid', game.player, { payType, productId, param: param ?? '', price: 0, time: 0 });
  expect(gameOrderId).not.toBe('');
}
const diamonds = (): number => ownedCount(game.player, DIAMONDS);

it('grants twice the diamonds for the first purchase of a diamond pack', async () => {
  expect(diamonds()).toBe(100);
  await pay(DoubleDiamond, 11);
  expect([diamonds(), game.player.record.vipLevel]).toEqual([220, 1]);
  await expect(pay(DoubleDiamond, 11)).rejects.toBeDefined();
  await pay(Diamond, 1);
  expect(diamonds()).toBe(286);
});

it('doubles the diamonds only once if two orders were placed before the payment', async () => {
  const order = () =>
    game.client.send(CmdCode.GetGameOrderId, { payType: DoubleDiamond, productId: 11, payChannelId: 0 });
  const orders = [await order(), await order()];
  const before = diamonds();
  for (const { gameOrderId } of orders) deliverOrder(game.player, gameOrderId, 6);
  expect(diamonds() - before).toBe(120 + 66);
});

it('delivers an order only once, even if a step after the delivery fails', async () => {
  const { client, player } = game;
  const { gameOrderId } = await client.send(CmdCode.GetGameOrderId, {
    payType: Diamond,
    productId: 1,
    payChannelId: 0,
  });
  const before = diamonds();
  player.world.events.once('happened', () => {
    throw new Error('broken tables');
  });
  expect(() => deliverOrder(player, gameOrderId, 6)).toThrow('broken tables');
  expect([deliverOrder(player, gameOrderId, 6), diamonds() - before]).toEqual([false, 66]);
});

it.each([
  ["a product that doesn't match the pack", vipChargeGift, 1030, '1'],
  ["a VIP level that the player hasn't reached", vipChargeGift, 1030, '3'],
  ['an unknown pack', vipChargeGift, 1006, '2'],
  ['an unknown pay type', 0, 1006, ''],
  ['a parameter that is too long', Diamond, 1, 'a'.repeat(1000)],
])('refuses an order with %s', async (_, payType, productId, param) => {
  game.player.record.vipLevel = 1;
  await expect(pay(payType, productId, param)).rejects.toBeDefined();
});

it('sells the gift and the pack of a VIP level only once', async () => {
  game.player.record.vipLevel = 1;
  const gift = (vipRefId: number) => game.client.send(CmdCode.VipBuyGift, { vipRefId, freeGift: false });
  await pay(vipChargeGift, 1006, '1');
  await expect(pay(vipChargeGift, 1006, '1')).rejects.toBeDefined();
  const before = diamonds();
  await gift(0);
  await gift(1);
  expect(before - diamonds()).toBe(30);
  for (const level of [0, 1, 2]) await expect(gift(level)).rejects.toBeDefined();
  expect(await game.client.send(CmdCode.VipInfo, {})).toMatchObject({
    vipGiftRewards: [0, 1],
    vipChargeGiftRewards: [1],
  });
});

it('refills postcards over time, and limits how many the player can buy each day', async () => {
  const { client, player, clock } = game;

  grant(player, [
    { id: RENOWN, count: 12_000 },
    { id: DIAMONDS, count: 1000 },
  ]);
  expect(ownedCount(player, POSTCARD)).toBe(5);
  deduct(player, [{ id: POSTCARD, count: 5 }]);
  clock.advance(DAY / 5 + 60_000);
  expect(ownedCount(player, POSTCARD)).toBe(1);
  const buy = (count: number) => client.send(CmdCode.VipBuyModuleChallengeCount, { itemRefId: POSTCARD, count });
  const before = diamonds();
  await buy(1);
  await buy(2);
  expect([before - diamonds(), ownedCount(player, POSTCARD)]).toEqual([20 + 20 + 40, 4]);
  await expect(buy(1)).rejects.toBeDefined();
  clock.advance(DAY);
  expect(ownedCount(player, POSTCARD)).toBe(5);
  await buy(1);
  expect(ownedCount(player, POSTCARD)).toBe(6);
});
