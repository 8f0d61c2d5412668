import { expect, it } from 'vitest';
import { eWelfareType } from '#features/activities/welfare/welfareTabs';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { addFreeWorkers, totalIncome } from '#features/business/building/world/buildings';
import { DynamicActivityState } from '#framework/enums/activities';
import { syncServerTime } from '#framework/time/syncServerTime';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { DAY } from '#world/Clock';
import { advanceToMondayNoon } from '#world/testing/past';
import { DyLimitTimeActivityProxy } from './DyLimitTimeActivityProxy';
import { eLimitRewardState, limitRewardState } from './LimitRewardRules';

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world);
  // Set the level directly: `setStartLevel` would also add shops.
  world.events.prependListener('created', ({ record }) => {
    record.level = 11;
  });
  world.store.data.openTime = world.clock.now();
});

const BOUTIQUE = 1;
const days = () => DyLimitTimeActivityProxy.re.getDyLimitTimeActivityVO()[0];
const earnings = () => DyLimitTimeActivityProxy.re.getDyLimitTimeActivityVO()[1];

/**
 * Advances the server's time and syncs the client's clock at once. Without the sync, the client would notice started
 * and ended activities later.
 */
async function advanceTime(ms: number): Promise<void> {
  world.clock.leap(ms);
  await syncServerTime();
}
async function claimAll(): Promise<void> {
  await driver.tap('btnReceive');
  await driver.sees('ItemRewardDialog');
  await driver.closeView('ItemRewardDialog');
  await driver.settle();
}

it('returns the state of a reward: claimable, open or claimed', () => {
  const tiers = [100, 50, 200].map((target, giftRefId) => ({ giftRefId, target }));
  const { ready, open, done } = eLimitRewardState;
  expect(tiers.map((tier) => limitRewardState(tier, 120, [1]))).toEqual([ready, done, open]);
});

it('counts login days and grants each reward once', async () => {
  await advanceTime(2 * DAY);
  await driver.until(() => !!days()?.hasReward);
  await driver.open('WelfareDialog', [eWelfareType.limitReward]);
  await driver.settle();
  await claimAll();
  expect(days()).toMatchObject({ progress: 1, hasReward: false, receivedGiftRefId: [1] });
  const again = DyLimitTimeActivityProxy.re.sendLimitRewardActivityRewardReqMsg(days()!.activityId);
  await expect(again).rejects.toBeDefined();
});

it("counts the growth of the shops' income while the page is open", async () => {
  await BuildingProxy.re.sendUnlockIndustry(BOUTIQUE);
  addFreeWorkers(player, 5);
  await driver.until(() => earnings()!.progress === Math.floor(totalIncome(player)));
  expect(earnings()!.progress).toBeGreaterThan(0);
});

it('keeps rewards claimable for a day after the play phase, then closes the views', async () => {
  await advanceTime(DAY);
  await driver.until(() => !!days()?.hasReward);
  await advanceTime(4 * DAY);
  await driver.until(() => DyLimitTimeActivityProxy.re.activityState === DynamicActivityState.rewarding);
  await DyLimitTimeActivityProxy.re.sendLimitRewardActivityRewardReqMsg(days()!.activityId);
  expect(days()!.receivedGiftRefId).toEqual([1, 2]);
  await driver.open('DyLimitTimeActivityRankDialog', [days()!.rankType!, days()!]);
  await advanceTime(DAY);
  await driver.until(() => !driver.views().some((view) => view === 'WelfareDialog' || view.startsWith('DyLimit')));
  expect(days()).toBeUndefined();
});
