import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { driver } from '#tests/driver/headless';
import { play, reads, takeReward } from '#tests/driver/play';
import { beginAt, beginAtNoon } from '#world/testing/past';
import { payFor } from '#world/testing/payFor';
import { PuckyProxy } from './PuckyProxy';

const { player, world } = await play((begun) => {
  beginAtNoon(begun, 68);
  beginAt(begun, 27);
});
const { re } = PuckyProxy;
const pucky = () => re.records.get()!;
const isLit = (): boolean => RPMgr.isShow(`RP_${eOpenRefId.Pucky}`);
const opened = (): number[] => pucky().box.all.map(({ index }) => index);

it('opens one box a day for nothing, and then offers more', async () => {
  await driver.open('PuckyView');
  await reads('lbSure', '今天有一只免费');
  await driver.tap('list/4');
  await takeReward();
  expect([opened(), pucky().free, isLit()]).toEqual([[4], false, false]);
  await reads('lbDesc', '每天送一只，充值每满 6 元再送一只。');
  // Now it only tells what was in it.
  await driver.tap('list/4');
  await driver.until(() => driver.views().at(-1) !== 'PuckyView');
  await driver.closeView(driver.views().at(-1)!);
  await driver.tap('list/0');
  await driver.sees('CommonAlertDialog');
  await driver.closeView('CommonAlertDialog');
  await expect(re.sendCmdPuckySummonReqMsg(pucky().activity.activityId)).rejects.toBeDefined();
  expect(opened()).toEqual([4]);
});

it('brings one for each 6 that were paid, and the next set after the last of this', async () => {
  payFor(player, 5);
  await reads('lbSure', '还能开 54 只');
  await driver.until(isLit);
  const { activityId } = pucky().activity;
  for (let left = 4; left > 0; left--) await re.sendCmdPuckySummonReqMsg(activityId);
  await driver.settle();
  await driver.tap('btnOne');
  await driver.sees('ItemRewardDialog');
  await driver.settle();
  // The set stays until its last prize was seen.
  expect([pucky().round, await driver.text('PuckyView/lbRound')]).toEqual([2, '第一组']);
  await takeReward();
  await reads('lbRound', '第二组');
  expect([opened(), pucky().count]).toEqual([[], 49]);
  const came: number[] = [];
  for (let left = 12; left > 0; left--)
    came.push(...(await re.sendCmdPuckySummonReqMsg(activityId)).opened.map(({ refId }) => refId));
  expect([new Set(came).size, pucky().round, opened().length]).toEqual([12, 3, 6]);
  await expect(re.sendCmdPuckySummonReqMsg(activityId)).rejects.toBeDefined();
  expect(pucky().count).toBe(37);
  await reads('lbSure', '盒子都打开了');
  await driver.tap('btnOne');
  await driver.settle();
  expect(driver.views().at(-1)).toBe('PuckyView');
});

it('offers nothing more once it is over', async () => {
  const { endTime } = pucky().activity;
  world.clock.leap(endTime - world.clock.now());
  await reads('lbSure', '活动已经结束');
  await driver.tap('btnOne');
  await driver.settle();
  expect(driver.views().at(-1)).toBe('PuckyView');
});
