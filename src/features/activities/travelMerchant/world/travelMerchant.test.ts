import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdPayType } from '#protocol/net';
import { DAY } from '#world/Clock';
import { grant } from '#world/kit/goods';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();
const DIAMONDS = 100002;
const [BRICKS, PARTNERS, SILK] = [1, 2, 3];

/**
 * Attempts five purchases: three packs for items, then the pack that costs money, with the right and with a wrong
 * product id. Returns whether each attempt succeeded.
 */
async function tryPurchases(): Promise<unknown[]> {
  const { client, player } = game;
  grant(player, [{ id: DIAMONDS, count: 1000 }]);
  const isSold = (sale: Promise<unknown>): Promise<boolean> =>
    sale.then(
      () => true,
      () => false,
    );
  const buy = (giftRefId: number) => isSold(client.send(CmdCode.TravelMerchantGiftBuy, { activityId: '', giftRefId }));
  const order = (productId: number) => {
    const sale = { payType: CmdPayType.TravelMerchantGift, payChannelId: 0, param: `${PARTNERS}` };
    return isSold(client.send(CmdCode.GetGameOrderId, { ...sale, productId }));
  };
  return [await buy(BRICKS), await buy(SILK), await buy(PARTNERS), await order(1006), await order(1012)];
}

it('sells each merchant pack only on its day and up to its purchase limit', async () => {
  expect(await tryPurchases()).toEqual([false, false, false, false, false]);
  game.clock.leap(DAY);
  const today = [true, false, false, true, false];
  expect([await tryPurchases(), await tryPurchases()]).toEqual([today, today]);
  expect(await tryPurchases()).toEqual([false, ...today.slice(1)]);
  game.clock.leap(DAY);
  expect(await tryPurchases()).toEqual([false, true, false, false, false]);
  game.clock.leap(13 * DAY);
  expect(await tryPurchases()).toEqual(today);
});
