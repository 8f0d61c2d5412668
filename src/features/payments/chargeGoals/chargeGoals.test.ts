import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { getIconRPPath } from '#features/town/mainCity/icons';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import { DIAMONDS, deduct, grant, ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { DyCumulativeChargeProxy } from './DyCumulativeChargeProxy';

const DAY = 86_400_000;
const TICKETS = 200118;
const { DiamondConsume, DyCumulativeCharge } = eOpenRefId;

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world);
  setStartLevel(world, 11);
});

const hasBadge = (fnId: number): boolean => RPMgr.isShow(getIconRPPath(fnId));
const hasIcon = (refId: number): boolean => MainCityIconCustomChecker.isShowIcon({ refId });

/** Claims the first reward in the list and closes the reward dialog. */
async function claimFirst(): Promise<void> {
  await driver.tap('list/0/btnTake');
  await closeRewardDialog();
}

it('opens the rewards for spending diamonds when the activity begins', async () => {
  expect([DiamondConsume, DyCumulativeCharge].map(hasIcon)).toEqual([false, false]);
  world.clock.leap(6 * DAY);
  await driver.until(() => driver.views().includes('DiamondConsumeMain'));
  await driver.settle();
  expect([DiamondConsume, DyCumulativeCharge].map(hasIcon)).toEqual([true, true]);
});

it('updates the progress in the open view when the player spends diamonds', async () => {
  grant(player, [{ id: DIAMONDS, count: 400 }]);
  deduct(player, [{ id: DIAMONDS, count: 150 }]);
  await waitForText('list/0/lbCount', '(100/100)');
  await waitForText('list/1/lbCount', '(150/300)');
  const before = ownedCount(player, TICKETS);
  await claimFirst();
  expect(ownedCount(player, TICKETS) - before).toBe(1);
  await waitForText('list/0/lbCount', '(150/300)');
  await waitForText('list/3/lbCount', '(100/100)');
  await driver.closeView('DiamondConsumeMain');
});

it('shows a badge after a payment until the player has claimed the reward', async () => {
  await driver.open('DyCumulativeChargeView');
  await driver.settle();
  expect([await driver.text('list/0/lbProgress'), hasBadge(DyCumulativeCharge)]).toEqual(['0/60', false]);
  simulatePayment(player, 1);
  await waitForText('list/0/btnTake', '领取');
  await driver.until(() => hasBadge(DyCumulativeCharge));
  const before = ownedCount(player, TICKETS);
  await claimFirst();
  const { re } = DyCumulativeChargeProxy;
  const id = '5028000';
  expect([ownedCount(player, TICKETS) - before, await driver.text('list/0/lbProgress')]).toEqual([5, '60/300']);
  expect(hasBadge(DyCumulativeCharge)).toBe(false);
  await expect(re.sendDyCumulativeChargeTakeReward(id, 1)).rejects.toBeDefined();
  await expect(re.sendDyCumulativeChargeTakeReward(id, 2)).rejects.toBeDefined();
  simulatePayment(player, 2);
  await waitForText('list/0/lbProgress', '300/300');
  await driver.until(() => hasBadge(DyCumulativeCharge));
});

it.each([
  ['has not begun', { startTime: Number.POSITIVE_INFINITY }, '尚未开始'],
  ['has ended', { endTime: 0 }, '已结束'],
])("doesn't link to the diamond shop if the activity for payments %s", async (_, times, label) => {
  const { activity } = DyCumulativeChargeProxy.re.records.get()!;
  const { startTime, endTime } = activity;
  Object.assign(activity, times);
  AppFacade.it.tell(DynamicActivityNames.ACTIVITY_REWARDING, []);
  await driver.settle();
  expect([await driver.text('list/0/btnTake'), await driver.text('list/1/btnTake')]).toEqual(['领取', label]);
  Object.assign(activity, { startTime, endTime });
});

it('removes the rewards for payments and their icons when the activity ends', async () => {
  world.clock.leap(3 * DAY);
  await driver.until(() => !driver.views().includes('DyCumulativeChargeView'));
  await driver.settle();
  expect([DiamondConsume, DyCumulativeCharge].map(hasIcon)).toEqual([false, false]);
  expect([DiamondConsume, DyCumulativeCharge].map(hasBadge)).toEqual([false, false]);
});
