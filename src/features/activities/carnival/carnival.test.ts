import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { getIconRPPath } from '#features/town/mainCity/icons';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { driver } from '#tests/driver/headless';
import { startTestGame, waitForText } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import { MINUTE } from '#world/Clock';
import { calendar } from '#world/kit/calendar';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { SevenHappyProxy } from './SevenHappyProxy';

const { SEVEN_HAPPY_ITEM: TOKEN } = eCURRENCY_INITIAL_TYPE;
const TICKETS = 200118;
/** Train of a dress, which the carnival offers in exchange for tokens. The player already owns this train. */
const TRAIN = 512204;

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world);
  setStartLevel(world, 15);
});
const { re } = SevenHappyProxy;
const record = () => re.sevenHappyVO!;
const id = () => record().activity.activityId;
const hasBadge = (): boolean => RPMgr.isShow(getIconRPPath(eOpenRefId.sevenHappy));

async function claimReward(control: string): Promise<void> {
  await driver.tap(control);
  await driver.sees('ItemRewardDialog');
  await driver.closeView('ItemRewardDialog');
  await driver.settle();
}

it("starts the carnival on the server's eighth day, with a free gift to claim once", async () => {
  expect([record(), hasBadge()]).toEqual([undefined, false]);
  player.record.items[TRAIN] = 1;
  await skipToMidnight(world, 7);
  await driver.until(() => !!re.sevenHappyVO?.isKnown);
  expect(hasBadge()).toBe(true);
  await driver.open('SevenHappyDialog');
  await driver.settle();
  await claimReward('listClaim/0/btnTake');
  expect(ownedCount(player, TOKEN)).toBe(5);
  await expect(re.sendCmdSevenHappyTakeChargeRewardReqMsg(id(), '1_0')).rejects.toBeDefined();
  await expect(re.sendCmdSevenHappyTakeChargeRewardReqMsg(id(), '2_0')).rejects.toBeDefined();
});

it('updates payments and tasks in the open carnival view, and rewards each once', async () => {
  simulatePayment(player, 1);
  await waitForText('listClaim/0/btnTake', '领取');
  await claimReward('listClaim/0/btnTake');
  await driver.tap('listTag/1');
  // Logging in is one of the tasks, so a reward can already be claimed.
  await claimReward('listClaim/0/btnTake');
  await waitForText('listClaim/0/lbProgress', '0/5');
  expect(hasBadge()).toBe(false);
  recordAction(player, 'event', 5);
  await waitForText('listClaim/0/btnTake', '领取');
  expect(hasBadge()).toBe(true);
  await claimReward('listClaim/0/btnTake');
  expect([ownedCount(player, TOKEN), hasBadge()]).toEqual([25, false]);
  await expect(re.sendCmdSevenHappyTakeTaskRewardReqMsg(id(), 102)).rejects.toBeDefined();
});

it('enforces the purchase limits of packs and token exchanges', async () => {
  grant(player, [{ id: DIAMONDS, count: 1000 }]);
  await expect(re.sendCmdSevenHappyBuyShopItemReqMsg(id(), 11, 3)).rejects.toBeDefined();
  await expect(re.sendCmdSevenHappyBuyShopItemReqMsg(id(), 11, -1)).rejects.toBeDefined();
  await expect(re.sendCmdSevenHappyBuyShopItemReqMsg(id(), 71, 1)).rejects.toBeDefined();
  await driver.tap('listTag/3');
  await driver.tap('listPack/0/btnBuy');
  await claimReward('btnConfirm');
  const before = ownedCount(player, TICKETS);
  await driver.tap('btnChange');
  await driver.settle();
  expect(await driver.text('listItem/0')).toContain('已兑完');
  await driver.tap('listItem/2/btnExchange');
  await claimReward('btnOK');
  expect([ownedCount(player, TOKEN), ownedCount(player, TICKETS) - before]).toEqual([20, 1]);
  await waitForText('listItem/2/lbLeft', '还可兑换:19/20');
  const { refId } = record().exchanges[2]!;
  player.tell(CmdCode.SevenHappyExchange, {
    exchangeInfos: { refId, exchangeCount: 2 },
    reward: [{ itemRefId: TICKETS, count: 1 }],
  });
  await driver.sees('ItemRewardDialog');
  await driver.closeView('ItemRewardDialog');
  await waitForText('listItem/2/lbLeft', '还可兑换:18/20');
  await driver.closeView('SevenHappyChangeDialog');
});

it('updates the open carnival view when a new day begins, and closes it at the end', async () => {
  await driver.tap('listDay/1');
  await waitForText('listPack/0/lbName', '花车小礼');
  await skipToMidnight(world);
  await waitForText('listPack/0/lbName', '灯谜小礼');
  expect(hasBadge()).toBe(true);
  // Open the payment rewards, then end the play phase early, as operators can. Payments no longer count then.
  await driver.tap('listTag/0');
  const { lines } = calendar;
  calendar.lines = lines.map((line) => (line.activity === 'carnival' ? { ...line, runs: 1 } : line));
  world.clock.leap(MINUTE);
  await waitForText('listClaim/1/btnTake', '已结束');
  calendar.lines = lines;
  world.clock.leap(MINUTE);
  // Open a dialog of the carnival: it must close when the carnival closes.
  await driver.open('SevenHappyChangeDialog');
  await skipToMidnight(world, 7);
  await driver.until(() => !driver.views().some((view) => view.startsWith('SevenHappy')));
  expect([re.sevenHappyVO, ownedCount(player, TOKEN), hasBadge()]).toEqual([undefined, 0, false]);
});
