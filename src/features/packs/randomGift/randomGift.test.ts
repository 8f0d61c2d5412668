import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { driver } from '#tests/driver/headless';
import { advanceDays, closeRewardDialog, startTestGame } from '#tests/driver/play';
import { ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { findDailyGift } from './RandomGiftRules';
import { StochasticRechargeProxy } from './StochasticRechargeProxy';

const TICKETS = 200118;
const refId = eOpenRefId.StochasticRecharge;

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 12);
  setStartLevel(world, 11);
});
const { re } = StochasticRechargeProxy;

const buttonLabel = (): Promise<string> => driver.text('btnAction');

it('finds the gift for each day of the activity', () => {
  const rows = [1, 3, 5].map((days) => ({ refId: days, days, reward: '' }));
  expect([0, 1, 2, 3, 4, 5, 9].map((day) => findDailyGift(rows, day)?.refId)).toEqual([undefined, 1, 1, 3, 3, 5, 5]);
});

it('lets the player claim the gift of the day only once, after a payment', async () => {
  await driver.open('StochasticRechargeMain');
  await driver.settle();
  expect([await buttonLabel(), re.isCanReward(1)]).toEqual(['去充值', false]);
  await expect(re.sendStochasticRechargeReward('5100000', 1)).rejects.toBeDefined();
  simulatePayment(player, 1);
  await driver.settle();
  expect([await buttonLabel(), RPMgr.isShow(`RP_${refId}`)]).toEqual(['领取', true]);
  const before = ownedCount(player, TICKETS);
  await driver.tap('btnAction');
  await closeRewardDialog();
  expect([ownedCount(player, TICKETS) - before, re.isReceive(1), RPMgr.isShow(`RP_${refId}`)]).toEqual([
    3,
    true,
    false,
  ]);
  simulatePayment(player, 1);
  await expect(re.sendStochasticRechargeReward('5100000', 1)).rejects.toBeDefined();
});

it('offers a new gift every day until the activity ends', async () => {
  await advanceDays(world);
  expect([re.activityOpenDay, re.isRecharge(), re.getRef()?.refId, await buttonLabel()]).toEqual([
    2,
    false,
    2,
    '去充值',
  ]);
  expect(MainCityIconCustomChecker.isShowIcon({ refId })).toBe(true);
  await advanceDays(world);
  await driver.until(() => !driver.views().includes('StochasticRechargeMain'));
  expect([MainCityIconCustomChecker.isShowIcon({ refId }), RPMgr.isShow(`RP_${refId}`)]).toEqual([false, false]);
});
