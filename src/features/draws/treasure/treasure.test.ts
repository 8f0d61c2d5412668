import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eWelfareType } from '#features/activities/welfare/welfareTabs';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { NetRefusal } from '#framework/net/NetRefusal';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, closeViewsAbove, startTestGame, waitForText } from '#tests/driver/play';
import { HOUR } from '#world/Clock';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { dynamicTreasureCtrl } from './badges';
import { DynamicTreasureProxy, type Treasure } from './DynamicTreasureProxy';
import type { DynamicTreasureView } from './view/DynamicTreasureView';

const TICKET = 100053;
const { player, world } = await startTestGame((begun) => {
  advanceToMondayNoon(begun, 26);
  setStartLevel(begun, 27);
});
const { re } = DynamicTreasureProxy;
const treasure = (): Treasure => re.records.get()!;
const has = (id: number, count: number): void => void grant(player, [{ id, count: count - ownedCount(player, id) }]);
const isLit = (step: string): boolean => RPMgr.isShow(dynamicTreasureCtrl.path(step));
const bag = (): Record<number, number> => ({ ...player.record.items });

it('gives a free draw on the lottery wheel every eight hours', async () => {
  await driver.until(() => isLit('Free'));
  // Reverse the rows: a prize's position must depend on `index`, not on the order of the table.
  Object.assign(treasure(), { prizes: [...treasure().prizes].reverse() });
  await driver.open('WelfareDialog', [eWelfareType.DynamicTreasure]);
  const before = bag();
  await driver.tap('btnOne');
  const { listWins, wheel } = (AppFacade.it.retrieveMediator('DynamicTreasureView') as DynamicTreasureView).ui;
  await driver.until(() => treasure().wins.length === 1);
  expect(listWins.length).toBe(0);
  await closeRewardDialog();
  await driver.until(() => listWins.length === 1);
  const { reward } = treasure().prizes.find(({ index }) => index === wheel.slot + 1)!;
  const [won] = reward.split(',').map((one) => one.split('_').map(Number));
  expect(ownedCount(player, won![1]!) - (before[won![1]!] ?? 0)).toBe(won![2]);
  await driver.until(() => !isLit('Free'));
  world.clock.leap(8 * HOUR);
  await driver.until(() => isLit('Free'));
  // Let the reload after the draw fail once: the client must retry it after a pause.
  vi.spyOn(re, 'sendDynamicTreasureInfo').mockRejectedValueOnce(new NetRefusal(1));
  await driver.tap('btnOne');
  await driver.closeView('WelfareDialog');
  await driver.settle();
  await driver.advance(10_000);
  await driver.until(() => !isLit('Free'));
  await driver.open('WelfareDialog', [eWelfareType.DynamicTreasure]);
});

it('uses no ticket until the server has sent the time of the next free draw', async () => {
  has(TICKET, 1);
  await driver.settle();
  re.records.keep(undefined, { isKnown: false });
  await driver.tap('btnOne');
  await driver.settle();
  expect(ownedCount(player, TICKET)).toBe(1);
  await re.sendDynamicTreasureInfo(treasure().activity.activityId);
});

it('offers to buy the missing tickets for ten draws', async () => {
  const { activityId } = treasure().activity;
  has(DIAMONDS, 200);
  has(TICKET, 3);
  const short = vi.fn();
  AppFacade.it.listen(short, { [NotifyName.ITEM_NOT_ENOUGH]: short });
  await driver.tap('btnTen');
  await driver.sees('CommonBuyConfirmDialog2');
  expect(short.mock.lastCall?.[0]).toBe(TICKET);
  await waitForText('CommonBuyConfirmDialog2/input', '7');
  await driver.closeView('CommonBuyConfirmDialog2');
  has(TICKET, 0);
  await re.sendDynamicTreasureBuy(activityId, 10);
  expect([ownedCount(player, DIAMONDS), ownedCount(player, TICKET)]).toEqual([0, 10]);
  await driver.settle();
  await driver.tap('btnTen');
  await closeRewardDialog();
  await waitForText('lbProgress', '12/3');
  await driver.tap('btnReward');
  await driver.tap('listItem/0/btnTake');
  await closeRewardDialog();
  expect([treasure().rewardList, ownedCount(player, TICKET)]).toEqual([[1], 1]);
});

it('grants limited prizes only as often as the design table allows', async () => {
  has(TICKET, 2000);
  const { activityId } = treasure().activity;
  const limited = treasure().prizes.filter(({ specialTimes }) => specialTimes > 0);
  // Enough draws to use up all limited prizes. With half as many, one of 150 test runs would fail.
  for (let ten = 200; ten > 0; ten--) await re.sendDynamicTreasure(activityId, 3);
  await re.sendDynamicTreasureInfo(activityId);
  expect(limited.map(({ index }) => treasure().indexInfo.get(index)?.count)).toEqual([0, 0]);
  await expect(re.sendDynamicTreasure(activityId, 3)).rejects.toBeDefined();
});

it('sells no lottery tickets after the activity has ended', async () => {
  await closeViewsAbove('WelfareDialog');
  has(TICKET, 0);
  const { endTime } = treasure().activity;
  world.clock.leap(endTime - world.clock.now());
  await driver.until(() => treasure().activity.isOver);
  for (const button of ['btnOne', 'btnTen']) await driver.tap(button);
  await driver.settle();
  expect(driver.views().at(-1)).toBe('WelfareDialog');
});
