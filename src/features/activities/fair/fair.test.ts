import { expect, it, vi } from 'vitest';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { EmailProxy } from '#features/people/email/EmailProxy';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { CyclicityType } from '#framework/enums/activities';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_TYPE } from '#framework/enums/items';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { startTestGame, waitForText } from '#tests/driver/play';
import type { BagViewUI } from '#ui/bag/BagView';
import type { CyclicityRankRewardDialogUI } from '#ui/fair/CyclicityRankRewardDialog';
import type { CyclicitySummonViewUI } from '#ui/fair/CyclicitySummonView';
import { DAY, HOUR } from '#world/Clock';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { cyclicityActivityCtrl } from './badges';
import { CyclicityActivityProxy } from './CyclicityActivityProxy';
import { discountedPrice, FAIR_TOKEN, loginRewardState, shopPeriodAt } from './CyclicityRules';

const { login, shop, summon, investment, charge } = CyclicityType;
const refId = eOpenRefId.CyclicityActivity;
const GOODS = 11201;
const PLAN = 11301;
const RECRUITING_TICKET = 200118;

/** Test game in which the player logs in for the first time on the third day of the fair. */
const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world);
  setStartLevel(world, 15);
  world.store.data.openTime = world.clock.now() - 5 * DAY;
});
const { re } = CyclicityActivityProxy;
const calls = (kind: CyclicityType): boolean => RPMgr.isShow(cyclicityActivityCtrl.path(kind));

async function openTab(data: CyclicityType): Promise<void> {
  ViewMgr.it.push('CyclicityMainView', { data, tabIndex: 0, isDefaultOpen: true });
  await driver.settle();
}

async function closeReward(): Promise<void> {
  // Wait until the dialog is open, not until it is on top: other dialogs may cover it.
  await driver.until(() => driver.views().includes('ItemRewardDialog'));
  await driver.closeView('ItemRewardDialog');
  await driver.settle();
}

it.each([
  ['logged in on two of four days', { today: 4, loginDays: 2, loginReward: [1] }, 'done ready missed locked later'],
  ['logged in every day', { today: 3, loginDays: 3, loginReward: [1, 2, 3] }, 'done done done later later'],
])('returns the states of the sign-in rewards for a player who %s', (_, visits, states) => {
  expect([1, 2, 3, 4, 5].map((day) => loginRewardState(day, visits)).join(' ')).toBe(states);
});

it('rounds discounted prices and counts shop periods from 0', () => {
  expect([discountedPrice(60, 8), discountedPrice(15, 5), discountedPrice(30, 10)]).toEqual([48, 8, 30]);
  const fair = { startTime: 1000, buttonIcon2: '60' };
  expect([1000, 60_999, 61_000].map((time) => shopPeriodAt(fair, time))).toEqual([0, 0, 1]);
});

it('gives the sign-in reward of a day, and sells the reward of a missed day', async () => {
  await driver.until(() => calls(login) && calls(shop));
  expect(MainCityIconCustomChecker.isShowIcon({ refId })).toBe(true);
  await openTab(login);
  const before = ownedCount(player, FAIR_TOKEN);
  await driver.tap('list/0/btnTake');
  await closeReward();
  expect(ownedCount(player, FAIR_TOKEN) - before).toBe(2);
  await expect(re.sendCyclicityActivityTakeLoginReward(1, false)).rejects.toBeDefined();
  await expect(re.sendCyclicityActivityTakeLoginReward(3, true)).rejects.toBeDefined();
  grant(player, [{ id: DIAMONDS, count: 1000 }]);
  const diamonds = ownedCount(player, DIAMONDS);
  await driver.tap('list/1/btnTake');
  await driver.sees('CommonAlertDialog');
  await driver.tap('btnConfirm');
  await closeReward();
  expect([diamonds - ownedCount(player, DIAMONDS), re.info!.loginDays]).toEqual([20, 2]);
  expect(calls(login)).toBe(false);
});

it("renews the shop's goods after each period, but not before the shop tab is open", async () => {
  await openTab(shop);
  const send = vi.spyOn(re, 'sendCyclicityActivityShopRefresh');
  const first = re.goods.map((goods) => goods.refId);
  const cheap = re.goods.find(({ productId }) => productId === 0)!;
  await re.sendCyclicityActivityShopBuy(cheap.refId);
  await closeReward();
  await expect(re.sendCyclicityActivityShopBuy(cheap.refId)).rejects.toBeDefined();
  await re.sendCyclicityActivityInfo();
  expect(re.goods.filter(({ isBought }) => isBought).map((goods) => goods.refId)).toEqual([cheap.refId]);
  expect([first.length, re.goods.map((goods) => goods.refId)]).toEqual([6, first]);
  world.clock.leap(6 * HOUR + 1000);
  await driver.until(() => send.mock.calls.length > 0);
  await driver.settle();
  expect([send.mock.calls.length, re.goods.some(({ isBought }) => isBought), calls(shop)]).toEqual([1, false, false]);
  await openTab(login);
  world.clock.leap(6 * HOUR);
  await driver.until(() => calls(shop));
  expect(send).toHaveBeenCalledTimes(1);
  await driver.tap('tab/1');
  expect(send).toHaveBeenCalledTimes(2);
  await driver.tap('tab/0');
});

it('shows the sign-in reward of a new day on the open page', async () => {
  await driver.until(() => re.info!.loginDays === 3 && calls(login));
  await waitForText('list/2/btnTake', '领取');
});

it('hides the claim button for rank rewards from players without a rank', async () => {
  await driver.open('CyclicityRankRewardDialog', [summon]);
  await waitForText('lbRank', '我的名次 未上榜');
  const { btnTake } = ViewMgr.it.getTop()!.view as CyclicityRankRewardDialogUI;
  expect(btnTake.visible).toBe(false);
  await driver.closeView('CyclicityRankRewardDialog');
});

it('shows the drawn prizes even if the player leaves during the animation', async () => {
  grant(player, [{ id: FAIR_TOKEN, count: 30 }]);
  await openTab(summon);
  const { btnTen } = ViewMgr.it.getMediator('CyclicitySummonView')!.view as CyclicitySummonViewUI;
  expect(RPMgr.isShowByNode(btnTen)).toBe(true);
  const before = ownedCount(player, FAIR_TOKEN);
  await driver.tap('btnTen');
  await driver.until(() => re.progress === 10);
  ViewMgr.it.popByName('CyclicityMainView');
  await closeReward();
  expect(before - ownedCount(player, FAIR_TOKEN)).toBe(10);
  expect(re.canProgressReward()).toEqual([1]);
  await re.sendCyclicityActivityTakeProgressReward(1);
  await closeReward();
  await expect(re.sendCyclicityActivityTakeProgressReward(1)).rejects.toBeDefined();
});

it('saves whether the player skips the draw animation', async () => {
  await openTab(summon);
  await driver.tap('tickSkip');
  await driver.until(() => PlayerProxy.re.getTempData(TEMP_DATA_KEY.CYCLICITY_AUTO) === 'true');
});

it("shows a badge on the fair's token in the bag until the player taps the token", async () => {
  await driver.open('BagView1', eITEM_TYPE.dyActivityItem);
  await driver.settle();
  const { listItem } = ViewMgr.it.getTop()!.view as BagViewUI;
  const marked = (): boolean => RPMgr.isShowByNode(listItem.getCell(0)!);
  expect(marked()).toBe(true);
  await driver.tap('listItem/0');
  expect(marked()).toBe(false);
  for (const view of ['ItemInfoDialog', 'BagView1']) await driver.closeView(view);
});

it('grants task, payment and investment rewards, and refuses repeated claims', async () => {
  recordAction(player, 'hire', 50);
  await driver.settle();
  await re.sendCyclicityActivityTakeTaskReward(1);
  await closeReward();
  await expect(re.sendCyclicityActivityTakeTaskReward(1)).rejects.toBeDefined();
  await expect(re.sendCyclicityActivityTakeInvestmentReward(1)).rejects.toBeDefined();
  simulatePayment(player, PLAN, 13);
  await closeReward();
  expect([re.info!.buyInvestment, re.info!.chargeVipExp, calls(investment)]).toEqual([true, 300, true]);
  await re.sendCyclicityActivityTakeInvestmentReward(1);
  await closeReward();
  await expect(re.sendCyclicityActivityTakeInvestmentReward(1)).rejects.toBeDefined();
  await re.sendCyclicityActivityTakeChargeReward(2);
  await closeReward();
  const tokens = ownedCount(player, FAIR_TOKEN);
  simulatePayment(player, GOODS, 12);
  await closeReward();
  expect(ownedCount(player, FAIR_TOKEN) - tokens).toBe(8);
});

it('grants rank rewards after the play phase, and mails unclaimed ones at the end', async () => {
  await expect(re.sendCyclicityActivityTakeRankReward(summon)).rejects.toBeDefined();
  for (let draw = 0; draw < 12; draw++) {
    grant(player, [{ id: FAIR_TOKEN, count: 10 }]);
    await re.sendCyclicityActivitySummon(10);
  }
  const { clock } = world;
  clock.leap(clock.startOf(clock.dayOf() + 5) - clock.now() + 1000);
  await driver.until(() => re.isOver);
  await driver.open('CyclicityRankRewardDialog', [summon]);
  await driver.settle();
  expect(re.info?.myRank?.myRank).toBe(1);
  await driver.tap('btnTake');
  await closeReward();
  await expect(re.sendCyclicityActivityTakeRankReward(summon)).rejects.toBeDefined();
  await expect(re.sendCyclicityActivitySummon(1)).rejects.toBeDefined();
  await driver.closeView('CyclicityRankRewardDialog');
  // The play phase is over: payments no longer count, so the button must not lead to the payment page.
  await openTab(charge);
  await waitForText('list/1/btnTake', '已结束');
  // Rewards of the investment plan can still be claimed after the play phase.
  await openTab(investment);
  await driver.until(() => calls(investment));
  await driver.tap('list/1/btnTake');
  await closeReward();
  await openTab(summon);
  await driver.open('CyclicityRankDialog', [summon]);
  await driver.open('CyclicityRankRewardDialog', [summon]);
  clock.leap(2 * DAY);
  await driver.until(() => !driver.views().some((view) => view.startsWith('Cyclicity')));
  expect(MainCityIconCustomChecker.isShowIcon({ refId })).toBe(false);
  const letter = () => EmailProxy.re.getEmailList().find(({ vo }) => vo.title === '梅花集市');
  await driver.until(() => letter() !== undefined);
  const inIt = (id: number) => letter()!.items.find(({ itemRefId }) => itemRefId === id)?.count;
  expect(inIt(DIAMONDS)).toBe(4 * 60 + 120 + 300);
  // Two tickets are from the third day of the investment plan, one is from the third sign-in reward.
  expect(inIt(RECRUITING_TICKET)).toBe(2 + 1);
  // Badges update with a delay.
  await driver.until(() => !calls(summon) && !RPMgr.isShow(cyclicityActivityCtrl.path()));
});
