import { afterAll, expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { DyFirstChargeProxy } from '#features/payments/firstCharge/DyFirstChargeProxy';
import { eFirstType } from '#features/payments/firstCharge/FirstChargeRules';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { CmdEnumActivityType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { advanceDays, startTestGame } from '#tests/driver/play';
import { calendar } from '#world/kit/calendar';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { dyRechargeActivityCtrl } from './badges';
import { DyRechargeActivityProxy } from './DyRechargeActivityProxy';

const DAY = 86_400_000;
const { DailyRecharge, AccRecharge, SignInRecharge } = CmdEnumActivityType;
const { lines } = calendar;
afterAll(() => {
  calendar.lines = lines;
});
const { world, player } = await startTestGame((world) => {
  setStartLevel(world, 15);
  advanceToMondayNoon(world);
  world.store.data.openTime -= 6 * DAY;
  // Add a second activity for daily payments, which runs longer than the first one.
  calendar.lines = [...lines, { activity: 'dailyCharge', from: 1, runs: 6, every: 6 }];
});
const { re } = DyRechargeActivityProxy;

const states = () => re.getActivitySorted().map((one) => one.getListData().map(({ state }) => state));
const isLit = () => RPMgr.isShow(dyRechargeActivityCtrl.path());

it('lists all running payment activities, even two of the same type', async () => {
  await driver.until(() => re.getActivitySorted().length === 4);
  expect(re.getActivitySorted().map(({ activityType }) => activityType)).toEqual([
    DailyRecharge,
    DailyRecharge,
    AccRecharge,
    SignInRecharge,
  ]);
  await driver.open('RechargeDiamondView', { data: eOpenRefId.dyRechargeActivity });
  expect([await driver.text('listRecharge/0/btnTake'), isLit()]).toEqual(['去充值', false]);
});

it('counts a payment for all payment activities', async () => {
  simulatePayment(player, 2);
  await driver.until(() => re.getActivitySorted().every((one) => one.hasRedPoint()));
  expect(states()).toEqual([
    ['ready', 'ready', 'open', 'open'],
    ['ready', 'ready', 'open', 'open'],
    ['ready', 'open', 'open', 'open'],
    ['ready', 'open', 'open'],
  ]);
  expect(await driver.text('lb2')).toBe('30元');
  expect(DyFirstChargeProxy.re.findFirstOpenActivity()!.isHaveFirstChargeReward(eFirstType.eighteen)).toBe(true);
  await driver.until(isLit);
});

it('labels the payment button "tomorrow" if the player has already paid today', () => {
  const inARow = re.getActivitySorted()[3]!;
  const labels = () => inARow.getListData().map(({ openLabel }) => openLabel);
  expect(labels().slice(1)).toEqual(['明天再充', '明天再充']);
  const { endTime } = inARow.activity;
  Object.assign(inARow.activity, { endTime: endTime - DAY });
  expect(labels().slice(1)).toEqual(['明天再充', '已错过']);
  Object.assign(inARow.activity, { endTime });
});

it('lists no goals for total payments in an activity for daily payments', () => {
  const [daily, , total] = re.getActivitySorted();
  Object.assign(daily!, { total: total!.total });
  expect(states()[0]).toHaveLength(daily!.daily.length);
});

it('hides the badge and the tab of payment activities that have ended', async () => {
  const { ACTIVITY_REWARDING } = DynamicActivityNames;
  const going = vi.spyOn(DynamicActivityProxy.re, 'activityIsOpenAndGoing').mockReturnValue(false);
  AppFacade.it.tell(ACTIVITY_REWARDING, [DailyRecharge]);
  await driver.until(() => !isLit());
  // The activity tab has disappeared, so the shop shows the diamond tab.
  expect(await driver.text('list/0')).toContain('¥6');
  going.mockRestore();
  AppFacade.it.tell(ACTIVITY_REWARDING, [DailyRecharge]);
  await driver.until(isLit);
  await driver.open('RechargeDiamondView', { data: eOpenRefId.dyRechargeActivity });
});

it('grants the reward of each payment goal only once', async () => {
  const [first, second] = re.getActivitySorted();
  await driver.tap('listRecharge/0/btnTake');
  await driver.until(() => states()[0]!.includes('done'));
  expect([states()[0], states()[1]]).toEqual([
    ['ready', 'open', 'open', 'done'],
    ['ready', 'ready', 'open', 'open'],
  ]);
  await expect(re.sendDailyRechargeReward(first!.activityId, 1)).rejects.toBeDefined();
  await re.sendDailyRechargeReward(second!.activityId, 1);
});

it('resets the goals for daily payments at midnight', async () => {
  await advanceDays(world);
  await driver.until(() => states()[0]!.every((state) => state === 'open'));
  simulatePayment(player, 2);
  await driver.until(() => states()[3]!.filter((state) => state === 'ready').length === 2);
  const [first, second] = re.getActivitySorted().map(({ activityId }) => activityId);
  await advanceDays(world, 2);
  await driver.until(() => re.getActivitySorted().length === 1);
  const [left] = re.getActivitySorted().map(({ activityId }) => activityId);
  const gone = left === first ? second! : first!;
  expect(RPMgr.isShow(dyRechargeActivityCtrl.path(gone))).toBe(false);
  expect(driver.views()).not.toContain('RechargeDiamondView');
});
