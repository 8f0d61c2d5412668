import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdPayType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, closeRewardsAbove, startTestGame, waitForText } from '#tests/driver/play';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { sellerOf } from '#world/kit/sellers';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { VipClothingActivityProxy } from './VipClothingActivityProxy';
import { parseVipDiscount, toVipClothingPiece, VIP_CLOTHING_TOKEN, withCurrentPrice } from './VipClothingRules';

const { player, world } = await startTestGame((world) => {
  advanceToMondayNoon(world, 58);
  setStartLevel(world, 26);
});
const { re } = VipClothingActivityProxy;
const id = (): string => re.records.ids[0]!;

it.each([
  ['full price below the VIP level of the discount', 2, 1, '1_207009_10'],
  ['discount from that VIP level on, rounded down', 3, 1, '1_207009_7'],
  ['no discount for pieces that belong to no suit', 3, 0, '1_207009_10'],
])('calculates the price of a piece in tokens: %s', (_, vipLevel, suitId, price) => {
  const terms = parseVipDiscount('3_0.75');
  const row = { refId: 1, suitId, reward: '', cost: '1_207009_10', count: 1 };
  expect(withCurrentPrice(toVipClothingPiece(row, terms), vipLevel, terms).price).toBe(price);
});

it('exchanges tokens for single pieces and whole suits', async () => {
  await driver.until(() => !!re.records.get()?.isKnown);
  await driver.open('VipClothingActivityMainView');
  await driver.tap('btnTips');
  expect(await driver.text('CommonHelpDialog')).not.toContain('<br');
  await driver.closeView('CommonHelpDialog');
  await driver.tap('listPiece/0/btnBuy');
  await driver.sees('VipClothingActivityTaskDialog');
  await driver.settle();
  recordAction(player, 'event', 60);
  await waitForText('list/0/btnTake', '领取');
  await driver.tap('list/0/btnTake');
  await closeRewardDialog();
  await driver.closeView('VipClothingActivityTaskDialog');
  await re.sendVipClothingActivityBuy(id(), 1, 1);
  await closeRewardDialog();
  await expect(re.sendVipClothingActivityBuy(id(), 1, 1)).rejects.toBeDefined();
  expect(ownedCount(player, VIP_CLOTHING_TOKEN)).toBe(100);
  await driver.open('VipClothingActivityGiftDialog');
  await waitForText('list/1/lbName', '牡丹露一瓮');
  await driver.tap('list/1/btnBuy');
  await driver.sees('CommonAlertDialog');
  expect(await driver.text('CommonAlertDialog')).toContain('牡丹露一瓮');
  await driver.closeView('CommonAlertDialog');
  await driver.closeView('VipClothingActivityGiftDialog');
  simulatePayment(player, 11701, CmdPayType.vipClothingActivityType);
  await closeRewardDialog();
  expect([ownedCount(player, VIP_CLOTHING_TOKEN), re.records.get()!.giftInfo.of(3)]).toEqual([250, 1]);
  await driver.tap('listPiece/0/btnBuy');
  await driver.tap('btnConfirm');
  await closeRewardsAbove('VipClothingActivityMainView');
  expect([ownedCount(player, VIP_CLOTHING_TOKEN), ownedCount(player, 501148)]).toEqual([130, 1]);
  await expect(re.sendVipClothingActivityExchange(id(), 1, 1)).rejects.toBeDefined();

  grant(player, [{ id: VIP_CLOTHING_TOKEN, count: 470 }]);
  await driver.settle();
  await driver.tap('btnExchange');
  expect(await driver.text('CommonAlertDialog')).toContain('其中1件你已经有了');
  await driver.tap('btnCancel');
  await driver.tap('btnNext');
  await waitForText('lbSuit', '醒狮');
  await driver.tap('btnExchange');
  await driver.tap('btnConfirm');
  await closeRewardsAbove('VipClothingActivityMainView');
  expect([ownedCount(player, VIP_CLOTHING_TOKEN), ownedCount(player, 505149)]).toEqual([0, 1]);
  await waitForText('btnExchange', '已经换走啦');
  await expect(re.sendVipClothingExchangeSuit(id(), 149)).rejects.toBeDefined();
});

it('stops selling tokens once the player has exchanged all goods', async () => {
  await driver.open('VipClothingActivityGiftDialog');
  await waitForText('list/0/lbName', '牡丹露一盏');
  const note = '华裳都换到手啦';
  expect(await driver.text('list/0')).not.toContain(note);
  const isLit = (): boolean => RPMgr.isShow(RPPathMgr.prePath(eOpenRefId.VipClothingActivity));
  recordAction(player, 'recruit', 30);
  await driver.until(isLit);
  // The player got suit 149 in an earlier test, so the pieces of that suit count as exchanged, too.
  grant(player, [{ id: VIP_CLOTHING_TOKEN, count: 780 }]);
  await re.sendVipClothingExchangeSuit(id(), 148);
  for (const single of [11, 12, 13]) await re.sendVipClothingActivityExchange(id(), single, 1);
  await closeRewardsAbove('VipClothingActivityGiftDialog');
  await driver.until(() => ownedCount(player, VIP_CLOTHING_TOKEN) === 0);
  expect(await driver.text('list/0')).toContain(note);
  // The second pack also contains tickets, so it stays for sale although the player needs no more tokens.
  expect(await driver.text('list/1')).not.toContain(note);
  await driver.until(() => !isLit());
  await driver.closeView('VipClothingActivityGiftDialog');
});

it('sells packs with tokens until the event closes', async () => {
  const { endTime, closeTime } = re.records.get()!.activity;
  const isForMoney = () => sellerOf(CmdPayType.vipClothingActivityType)!.check(player, { param: '', productId: 11701 });
  grant(player, [{ id: DIAMONDS, count: 1000 }]);
  world.clock.leap(endTime - world.clock.now());
  await re.sendVipClothingActivityBuy(id(), 2, 1);
  expect(isForMoney()).toBe(true);
  world.clock.leap(closeTime - world.clock.now());
  expect(isForMoney()).toBe(false);
});
