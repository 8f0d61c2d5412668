import { expect, it } from 'vitest';
import { DyTalentTaskActivityProxy } from '#features/activities/talentTask/DyTalentTaskActivityProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { DynamicTaskProxy } from '#features/town/task/DynamicTaskProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { ownedCount } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { driver } from './driver/headless';
import { startTestGame } from './driver/play';

const DAY = 86_400_000;
const TASK_POINTS = 100068;
const TICKET = 200118;

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world);
  setStartLevel(world, 20);
});
const runs = (): boolean => DyTalentTaskActivityProxy.re.findFirstOpenActivity() !== null;
const top = (): string | undefined => driver.views().at(-1);

it("starts the recruitment tasks on the server's tenth day", async () => {
  await driver.open('TalentRecruitView');
  await driver.settle();
  expect(runs()).toBe(false);
  await expect(driver.tap('btnTask')).rejects.toBeDefined();
  world.clock.leap(9 * DAY);
  await driver.until(runs);
  await driver.settle();
  await driver.tap('btnTask');
  await driver.until(() => top() === 'DyTalentRecruitTaskView');
  await driver.settle();
  expect(await driver.text('listItem/0/lbDesc')).toBe('招募 10 次');
});

it('pays the reward for each step of a recruitment task only once', async () => {
  recordAction(player, 'recruit', 30);
  const before = ownedCount(player, TICKET);
  for (const next of ['招募 30 次', '招募 60 次']) {
    await driver.settle();
    await driver.tap('listItem/0/btnGift');
    await driver.until(() => top() === 'ItemRewardDialog');
    await driver.closeView('ItemRewardDialog');
    await driver.advance(2000);
    expect(await driver.text('listItem/0/lbDesc')).toBe(next);
  }
  const [record] = DyTalentTaskActivityProxy.re.all;
  await expect(DynamicTaskProxy.re.requestDyTalentTaskReward(record!.activityId, 1)).rejects.toBeDefined();
  expect([ownedCount(player, TASK_POINTS), ownedCount(player, TICKET) - before]).toEqual([30, 3]);
  expect(record!.getTalentRecruitTaskHasBoxReward()).toBe(true);
});

it('ends the recruitment tasks after seven days', async () => {
  expect(OpenMgr.checkOpenId(eOpenRefId.talentRecruitTask)).toBe(true);
  world.clock.leap(7 * DAY);
  await driver.until(() => !driver.views().includes('DyTalentRecruitTaskView'));
  await driver.until(() => !OpenMgr.checkOpenId(eOpenRefId.talentRecruitTask));
  expect([runs(), DyTalentTaskActivityProxy.re.all.length, ownedCount(player, TASK_POINTS)]).toEqual([false, 0, 0]);
});
