import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { DAY } from '#world/Clock';
import { grant, ownedCount } from '#world/kit/goods';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();
const [TOKEN, BROCADE] = [200163, 200068];
const [COAT, SHIRT, SKIRT, SOCKS, SHOES] = [503111, 504111, 505111, 507111, 508111];

const look = () => game.client.send(CmdCode.GarmentShopInfo, {});
const buy = (refId: number) => game.client.send(CmdCode.GarmentShopItemBuy, { refId });
const order = (refId: number, productId: number) =>
  game.client.send(CmdCode.GetGameOrderId, {
    payType: CmdPayType.garmentShopType,
    productId,
    payChannelId: 0,
    param: `${refId}`,
  });
const has = (...ids: number[]) => ids.map((id) => ownedCount(game.player, id));

it('keeps the clothes sale and its tokens available from day 5 to 11', async () => {
  const { clock, client } = game;
  const isOpen = () =>
    look().then(
      () => true,
      () => false,
    );
  const days: number[] = [];
  for (let day = 1; day <= 19; day++) {
    await client.send(CmdCode.GetDynamicActivityInfo, {});
    if (await isOpen()) days.push(day);
    expect(has(TOKEN)).toEqual([days.includes(day) ? 10 : 0]);
    clock.leap(DAY);
  }
  expect(days).toEqual([5, 6, 7, 8, 9, 10, 11, 19]);
});

it('adds a gift to the fifth piece that the player buys in the clothes sale', async () => {
  const { clock, player } = game;
  clock.leap(4 * DAY);
  await look();
  await buy(1);
  await expect(buy(2)).rejects.toBeDefined();
  grant(player, [{ id: TOKEN, count: 50 }]);
  await expect(buy(1)).rejects.toBeDefined();
  for (const refId of [2, 3, 4]) await buy(refId);
  expect(has(BROCADE)).toEqual([0]);
  const { shopInfo } = await buy(5);
  expect(shopInfo).toMatchObject({ nowCount: 5 });
  expect(has(COAT, SHIRT, SKIRT, SOCKS, SHOES, BROCADE, TOKEN)).toEqual([1, 1, 1, 1, 1, 10, 10]);
});

it('delivers paid clothes even if the payment arrives after the end of the sale', async () => {
  const { clock, player, world } = game;
  await expect(order(1, 1030)).rejects.toBeDefined();
  clock.leap(4 * DAY);
  await expect(order(1, 1012)).rejects.toBeDefined();
  await order(1, 1030);
  clock.leap(7 * DAY);
  world.events.emit('paid', player, {
    payType: CmdPayType.garmentShopType,
    productId: 1030,
    param: '1',
    price: 30,
    time: 0,
  });
  expect(has(COAT)).toEqual([1]);
});
