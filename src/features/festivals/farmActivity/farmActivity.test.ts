import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { getIconRPPath } from '#features/town/mainCity/icons';
import type { FarmView } from '#features/trade/farm/view/FarmView';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, enableSandboxPay, startTestGame, waitForText } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import { type Goods, ownedCount } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { FarmActivityProxy } from './FarmActivityProxy';
import type { FarmTaskDialog } from './view/FarmTaskDialog';

const PEONY = 212504;
const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 37);
  setStartLevel(world, 28);
  enableSandboxPay(world);
});
const contest = () => FarmActivityProxy.re.records.get();
const calls = (): boolean => RPMgr.isShow(getIconRPPath(eOpenRefId.farmActivity));

it('unlocks a second free pack after a payment on the same day', async () => {
  await driver.until(() => contest()?.isKnown === true);
  expect(calls()).toBe(true);
  // The button that opens the contest is in the farm view. It also shows the contest's badge.
  await driver.open('FarmView');
  await driver.settle();
  await driver.tap('btnFarmActivity');
  await driver.sees('FarmActivityView');
  expect(RPMgr.isShowByNode((ViewMgr.it.getMediator('FarmView') as FarmView).ui.btnFarmActivity)).toBe(true);
  await driver.tap('btnGift');
  await driver.settle();
  await driver.tap('FarmRewardDialog/list/0/btnBuy');
  await closeRewardDialog();
  await waitForText('FarmRewardDialog/list/0/btnBuy', '0/60');
  simulatePayment(player, 6);
  await driver.until(() => contest()!.gifts.of(2) === 0 && calls());
  await driver.tap('FarmRewardDialog/list/0/btnBuy');
  await closeRewardDialog();
  expect(ownedCount(player, PEONY)).toBe(5);
  await driver.closeView('FarmRewardDialog');
});

it("updates the player's score and rank while the contest view is open", async () => {
  // Clear the cached ranking: the score must appear even if the client doesn't know the player's rank yet.
  RankProxy.re.clear();
  recordAction(player, 'harvest', 4000);
  await waitForText('lbScore', '4000');
  // Another player takes the first rank while the view is open.
  recordAction(world.createRole('b', 128), 'harvest', 4001);
  await driver.advance(20_000);
  await waitForText('lbMyRank', '2');
  recordAction(player, 'harvest', 2);
  await driver.tap('btnTask');
  await driver.settle();
  const { tab } = (ViewMgr.it.getMediator('FarmTaskDialog') as FarmTaskDialog).ui;
  expect(tab.items.map((item) => RPMgr.isShowByNode(item))).toEqual([true, false]);
  await driver.tap('FarmTaskDialog/list/0/btnTake');
  await closeRewardDialog();
  await driver.closeView('FarmTaskDialog');
  await driver.tap('btnRank');
  await driver.settle();
  await driver.tap('FarmRankDialog/list/1');
  await driver.sees('FarmOtherView');
  await driver.closeView('FarmOtherView');
  await driver.closeView('FarmRankDialog');
});

it('pays the rank reward after the harvest contest has ended', async () => {
  // The view has to request the final ranking instead of using the cached one.
  RankProxy.re.clear();
  const letters: Goods[] = [];
  world.events.on('owed', (_, __, goods) => void letters.push(...goods));
  await skipToMidnight(world);
  simulatePayment(player, 6);
  await skipToMidnight(world, 11);
  await waitForText('FarmActivityView/lbTimeStr', '可以领奖');
  // The pack that the payment unlocked was mailed, because the player hasn't claimed it.
  expect(letters.filter(({ id }) => id === PEONY)).toEqual([{ id: PEONY, count: 5 }]);
  // Finished tasks are still listed, but can't be claimed any more.
  await driver.tap('FarmActivityView/btnTask');
  await waitForText('FarmTaskDialog/list/0/btnTake', '已结束');
  await driver.closeView('FarmTaskDialog');
  await driver.tap('FarmActivityView/list/0/btnTake');
  await closeRewardDialog();
  expect(contest()?.rankReward).toBe(true);
  await driver.until(() => !calls());
  await driver.tap('FarmActivityView/btnRank');
  await skipToMidnight(world);
  await driver.until(() => !driver.views().some((view) => /FarmActivity|FarmRank/.test(view)));
  expect([contest(), calls()]).toEqual([undefined, false]);
});
