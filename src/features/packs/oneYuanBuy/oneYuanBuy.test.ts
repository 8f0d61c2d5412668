import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { RechargeProxy } from '#features/payments/recharge/RechargeProxy';
import { DiamondView } from '#features/payments/recharge/view/DiamondView';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdEnumActivityType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, enableSandboxPay, startTestGame } from '#tests/driver/play';
import { DAY } from '#world/Clock';
import { DIAMONDS, ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { dyOneYuanBuyCtrl } from './badges';
import { DyOneYuanBuyProxy } from './DyOneYuanBuyProxy';

const KEYS = 200318;
const [CHEAPEST, , DEAREST] = [1001, 1003, 1006];

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 5);
  setStartLevel(world, 11);
  enableSandboxPay(world);
});

const { re } = DyOneYuanBuyProxy;
const record = () => re.findFirstOpenActivity()!;
const taken = (): boolean[] => record().refs.map(({ refId }) => record().isTakeReward(refId));
const isLit = (): boolean => RPMgr.isShow(dyOneYuanBuyCtrl.path());
const purchaseCount = (product: number): number => RechargeProxy.re.getRechargeVOByProductId(product)!.payTimes;

it('gives the free pack only once', async () => {
  await driver.open('RechargeDiamondView', { data: eOpenRefId.dyOneYuanBuy });
  await driver.until(() => isLit() && taken().includes(false));
  expect(taken()).toEqual([false, false, false, false]);
  expect([await driver.text('lbAll'), await driver.text('lbAll2')]).toEqual(['¥6', '¥10']);
  await driver.tap('listOneBuy/0/btnBuy');
  await closeRewardDialog();
  expect([taken(), isLit()]).toEqual([[true, false, false, false], false]);
  await expect(re.requestOneYuanBuyReward(record().activityId, 1)).rejects.toBeDefined();
});

it('sells all packs at once with a bonus', async () => {
  const [diamonds, keys] = [ownedCount(player, DIAMONDS), ownedCount(player, KEYS)];
  await driver.tap('listOneBuy/1/btnBuy');
  await driver.sees('CommonAlertDialog');
  await driver.tap('btnConfirm');
  await closeRewardDialog();
  expect([ownedCount(player, DIAMONDS) - diamonds, ownedCount(player, KEYS) - keys]).toEqual([20 + 40 + 80, 2]);
  expect([CHEAPEST, DEAREST].map(purchaseCount)).toEqual([0, 1]);
  expect([taken(), await driver.text('lblOver')]).toEqual([[true, true, true, true], '好货都归你啦']);
});

it('no longer sells all packs at once after the player has bought one of them', async () => {
  const { activityId } = record();
  world.clock.leap(14 * DAY);
  // Wait until the activity starts again with a new id. The views of its last run close first.
  await driver.until(() => driver.views().length === 1 && ![undefined, activityId].includes(record()?.activityId));
  await driver.open('RechargeDiamondView', { data: eOpenRefId.dyOneYuanBuy });
  await driver.until(() => taken().every((one) => !one));
  await driver.tap('listOneBuy/1/btnBuy');
  await driver.sees('CommonAlertDialog');
  await driver.tap('btnCancel');
  await closeRewardDialog();
  expect([purchaseCount(CHEAPEST), taken(), record().isAllowBuyAll()]).toEqual([1, [false, true, false, false], false]);
  expect(await driver.text('lblOver')).toBe('单买过后不能再打包');
  await driver.tap('listOneBuy/2/btnBuy');
  await closeRewardDialog();
  expect(taken()).toEqual([false, true, true, false]);
});

it('keeps the recharge view open when an unrelated activity ends', () => {
  const gone = { activityType: CmdEnumActivityType.TalentTaskActivity } as DynamicActivityVO;
  AppFacade.it.eventAll(DynamicActivityNames.ACTIVITY_REMOVE, gone);
  expect(driver.views()).toContain('RechargeDiamondView');
});

it('switches to the diamonds tab when the diamond counter is tapped', async () => {
  const page = ViewMgr.it.getMediator('RechargeDiamondView')!;
  await driver.tap('viewRes');
  await driver.settle();
  expect(page.ui.destroyed).toBe(false);
  expect(page.getCurMediator()).toBeInstanceOf(DiamondView);
});

it('keeps the diamonds tab open when a pack activity ends', () => {
  const gone = { activityType: CmdEnumActivityType.LimitBuyGiftActivity } as DynamicActivityVO;
  AppFacade.it.eventAll(DynamicActivityNames.ACTIVITY_REMOVE, gone);
  expect(driver.views()).toContain('RechargeDiamondView');
});

it('opens the diamonds tab when another view sends the player to buy diamonds', async () => {
  await driver.closeView('RechargeDiamondView');
  GetWayMgr.it.pushMediatorOfId(eGetWayType.RECHARGE_DIAMOND);
  await driver.sees('RechargeDiamondView');
  await driver.settle();
  expect(ViewMgr.it.getMediator('RechargeDiamondView')!.getCurMediator()).toBeInstanceOf(DiamondView);
});

it('closes the offer to buy all packs at once when the activity ends', async () => {
  await driver.closeView('RechargeDiamondView');
  const { activityId } = record();
  world.clock.leap(14 * DAY);
  await driver.until(() => ![undefined, activityId].includes(record()?.activityId));
  await driver.open('RechargeDiamondView', { data: eOpenRefId.dyOneYuanBuy });
  await driver.tap('listOneBuy/1/btnBuy');
  await driver.sees('CommonAlertDialog');
  await driver.settle();
  world.clock.leap(record().activity.endTime - world.clock.now());
  await syncServerTime();
  await driver.until(() => !driver.views().includes('RechargeDiamondView'));
  expect(driver.views()).not.toContain('CommonAlertDialog');
});
