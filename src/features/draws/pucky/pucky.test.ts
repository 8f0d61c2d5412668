import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { PuckyProxy } from './PuckyProxy';

const { player, world } = await startTestGame((begun) => {
  advanceToMondayNoon(begun, 68);
  setStartLevel(begun, 27);
});
const { re } = PuckyProxy;
const pucky = () => re.records.get()!;
const isLit = (): boolean => RPMgr.isShow(`RP_${eOpenRefId.Pucky}`);
const opened = (): number[] => pucky().box.all.map(({ index }) => index);

it('opens one free mystery box a day', async () => {
  await driver.open('PuckyView');
  await waitForText('lbSure', '今天有一只免费');
  await driver.tap('list/4');
  await closeRewardDialog();
  expect([opened(), pucky().free, isLit()]).toEqual([[4], false, false]);
  await waitForText('lbDesc', '每天送一只，充值每满 6 元再送一只。');
  // A tap on an open box only shows its reward.
  await driver.tap('list/4');
  await driver.until(() => driver.views().at(-1) !== 'PuckyView');
  await driver.closeView(driver.views().at(-1)!);
  await driver.tap('list/0');
  await driver.sees('CommonAlertDialog');
  await driver.closeView('CommonAlertDialog');
  await expect(re.sendCmdPuckySummonReqMsg(pucky().activity.activityId)).rejects.toBeDefined();
  expect(opened()).toEqual([4]);
});

it('offers no payment before the server has sent the number of boxes', async () => {
  await driver.settle();
  re.records.keep(undefined, { isKnown: false });
  await driver.tap('btnOne');
  await driver.settle();
  expect(driver.views().at(-1)).toBe('PuckyView');
  await re.sendCmdPuckyInfoReqMsg(pucky().activity.activityId);
});

it('gives a mystery box for every 6 yuan that the player pays', async () => {
  simulatePayment(player, 5);
  await waitForText('lbSure', '还能开 54 只');
  await driver.until(isLit);
  const { activityId } = pucky().activity;
  for (let left = 4; left > 0; left--) await re.sendCmdPuckySummonReqMsg(activityId);
  await driver.settle();
  await driver.tap('btnOne');
  await driver.sees('ItemRewardDialog');
  await driver.settle();
  // The old set stays on the screen until the reward popup is closed.
  expect([pucky().round, await driver.text('PuckyView/lbRound')]).toEqual([2, '第一组']);
  await closeRewardDialog();
  await waitForText('lbRound', '第二组');
  expect([opened(), pucky().count]).toEqual([[], 49]);
  const came: number[] = [];
  for (let left = 12; left > 0; left--)
    came.push(...(await re.sendCmdPuckySummonReqMsg(activityId)).opened.map(({ refId }) => refId));
  expect([new Set(came).size, pucky().round, opened().length]).toEqual([12, 3, 6]);
  await expect(re.sendCmdPuckySummonReqMsg(activityId)).rejects.toBeDefined();
  expect(pucky().count).toBe(37);
  await waitForText('lbSure', '盒子都打开了');
  await driver.tap('btnOne');
  await driver.settle();
  expect(driver.views().at(-1)).toBe('PuckyView');
});

it('opens no mystery boxes after the activity has ended', async () => {
  const { endTime } = pucky().activity;
  world.clock.leap(endTime - world.clock.now());
  await waitForText('lbSure', '活动已经结束');
  await driver.tap('btnOne');
  await driver.settle();
  expect(driver.views().at(-1)).toBe('PuckyView');
});
