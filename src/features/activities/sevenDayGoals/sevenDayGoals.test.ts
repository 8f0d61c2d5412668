import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { getIconRPPath } from '#features/town/mainCity/icons';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { driver } from '#tests/driver/headless';
import { startTestGame, waitForText } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { SevenDayActivityDyProxy } from './SevenDayActivityDyProxy';

const { SEVEN_DAY_ACTIVITY_SCORE: SCORE } = eCURRENCY_INITIAL_TYPE;
const SHOES = 508119;

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world);
  setStartLevel(world, 15);
});
const { re } = SevenDayActivityDyProxy;
const record = () => re.getSevenDayVO()!;
const top = (): string | undefined => driver.views().at(-1);
const hasGoalsBadge = (): boolean => RPMgr.isShow(getIconRPPath(eOpenRefId.sevenDayActivity));

/** Closes the reward popup and all dialogs that follow it. */
async function closeReward(): Promise<void> {
  await driver.until(() => top() !== 'SevenDayActivityView');
  while (top() !== 'SevenDayActivityView') {
    await driver.closeView(top()!);
    await driver.settle();
  }
}

it('grants the reward of a completed seven-day task only once', async () => {
  await driver.open('SevenDayActivityView');
  await waitForText('listTask/0/lbProgress', '0/60');
  expect(hasGoalsBadge()).toBe(false);
  recordAction(player, 'hire', 60);
  await waitForText('listTask/0/btnTake', '领取');
  expect(hasGoalsBadge()).toBe(true);
  await driver.tap('listTask/0/btnTake');
  await driver.until(() => ownedCount(player, SCORE) === 10);
  // Claimed tasks move to the end of the list.
  await waitForText('listTask/0/lbDesc', '扩建商铺 15 次');
  await waitForText('txtGuage', '10/40');
  expect(hasGoalsBadge()).toBe(false);
  await expect(re.sendCmdSevenDayActivityTaskRewardReqMsg(record().getActivityId(), 101)).rejects.toBeDefined();
  expect(ownedCount(player, SCORE)).toBe(10);
});

it('limits the number of purchases of a gift pack', async () => {
  grant(player, [{ id: DIAMONDS, count: 1000 }]);
  await driver.tap('listTaskTab/2');
  for (const left of ['剩余2', '剩余1']) {
    await waitForText('listPackage/0/lbLeft', left);
    await driver.tap('listPackage/0/btnBuy');
    await driver.tap('btnConfirm');
    await closeReward();
  }
  const id = record().getActivityId();
  await expect(re.sendCmdSevenDayActivityPurchaseGiftReqMsg(id, 11)).rejects.toBeDefined();
  await expect(re.sendCmdSevenDayActivityPurchaseGiftReqMsg(id, 21)).rejects.toBeDefined();
  await expect(re.sendCmdSevenDayActivityActiveRewardReqMsg(id, 1)).rejects.toBeDefined();
  grant(player, [{ id: SCORE, count: 10 }]);
  await driver.until(hasGoalsBadge);
  await driver.tap('btnTakeClothes');
  await closeReward();
  expect(ownedCount(player, SHOES)).toBe(1);
  await waitForText('txtGuage', '40/90');
  await expect(re.sendCmdSevenDayActivityActiveRewardReqMsg(id, 1)).rejects.toBeDefined();
});

it('shows the tasks of the next day at midnight in the open view', async () => {
  await driver.tap('listDayTab/1');
  expect(record().getDayNum()).toBe(1);
  recordAction(player, 'event', 10);
  await skipToMidnight(world);
  expect(record().getDayNum()).toBe(2);
  // Actions count even if the player did them before the task's day.
  await waitForText('listTask/0/lbDesc', '处理 10 桩奇遇');
  await waitForText('listTask/0/btnTake', '领取');
});

it('lets the player claim rewards for two days after the seven-day activity', async () => {
  await skipToMidnight(world, 6);
  expect(record().getDayNum()).toBe(7);
  await waitForText('txtTaskTime/lbTime', '已结束');
  recordAction(player, 'recruit', 100);
  expect(record().getCmdCommonTaskInfo(103)?.progress).toBe(0);
  await driver.tap('listDayTab/1');
  await driver.tap('listTask/0/btnTake');
  await driver.until(() => ownedCount(player, SCORE) === 50);
  await skipToMidnight(world, 2);
  await driver.until(() => !driver.views().includes('SevenDayActivityView'));
  expect([re.getSevenDayVO(), ownedCount(player, SCORE), hasGoalsBadge()]).toEqual([undefined, 0, false]);
});
