import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Image } from '#engine/ui/Image';
import { hasGiftRed } from '#features/activities/activity/keyGame';
import { eNews } from '#features/people/chat/ChatRules';
import { AppFacade } from '#framework/facade/AppFacade';
import { gameHooks } from '#framework/hooks';
import { syncServerTime } from '#framework/time/syncServerTime';
import { CmdPayType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import { announce } from '#world/kit/chat';
import { grant, ownedCount } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { flopCtrl } from './badges';
import { FlopProxy } from './FlopProxy';
import type { FlopMainView } from './view/FlopMainView';

const [TICKET, DRESS] = [203004, 506141];
const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 54);
  setStartLevel(world, 27);
});
const { re } = FlopProxy;
const flop = () => re.records.get()!;
const mainView = () => (AppFacade.it.retrieveMediator('FlopMainView') as FlopMainView).ui;
const has = (count: number): void => void grant(player, [{ id: TICKET, count: count - ownedCount(player, TICKET) }]);

it('gives tickets for the card game in free gifts, for tasks and for payments', async () => {
  await driver.until(() => RPMgr.isShow(flopCtrl.path()));
  const opened = vi.fn();
  // Operators may leave the activity's name empty: the view then shows a default title.
  Object.assign(flop().activity, { activityName: '' });
  await driver.open('FlopMainView', [opened]);
  await waitForText('titleName', '翻牌');
  const backdrop = mainView().children[1] as Image;
  expect(backdrop.skin).toBe(gameHooks.clothingBackground([DRESS]));
  await driver.tap('imgGift');
  // News banners scroll over the gifts and must not block taps.
  for (let count = 9; count > 0; count--) announce(player, eNews.grade, ['阿琳', '掌柜']);
  await driver.settle();
  await driver.tap('panel/0/btnBuy');
  await closeRewardDialog();
  simulatePayment(player, 1006, CmdPayType.flopType);
  await closeRewardDialog();
  await driver.closeView('FlopGiftView');
  recordAction(player, 'bargain', 2);
  await driver.settle();
  await driver.tap('imgTask');
  await driver.settle();
  await driver.tap('listTask/0/btnTake');
  await closeRewardDialog();
  expect([ownedCount(player, TICKET), opened.mock.calls.length]).toEqual([1 + 5 + 4, 1]);
  await driver.closeView('FlopTaskView');
});

it('hides the badge of an unlimited free gift after its first claim', () => {
  const [gift] = flop().gifts.filter(({ type }) => type === 3);
  const gifts = [{ ...gift!, buyLimit: 0, chargeVipExp: 0 }];
  const calls = (count: number): boolean => hasGiftRed({ ...flop(), gifts, giftInfo: { of: () => count } });
  expect([0, 1].map(calls)).toEqual([true, false]);
});

it('turns the tapped card, or a random one when the button is tapped', async () => {
  await driver.tap('listReward/7');
  await closeRewardDialog();
  expect(flop().indexMap.all.map(({ index }) => index)).toEqual([7]);
  await driver.tap('btnOne');
  await closeRewardDialog();
  expect([flop().indexMap.size, ownedCount(player, TICKET)]).toEqual([2, 8]);
  expect(RPMgr.isShowByNode(mainView().btnOne)).toBe(true);
  await expect(re.sendFlopTakeReward(flop().activity.activityId, 7)).rejects.toBeDefined();
});

it('begins the second stage of the card game after 20 cards', async () => {
  has(60 - 2 + 1);
  const { activityId } = flop().activity;
  for (let left = 18; left > 0; left--) await re.sendFlopTakeReward(activityId, -1);
  expect([flop().stageId, flop().indexMap.size, ownedCount(player, TICKET)]).toEqual([2, 0, 41]);
  await waitForText('lbStage', '第二副牌');
  for (let left = 20; left > 0; left--) await re.sendFlopTakeReward(activityId, -1);
  expect([flop().stageId, flop().indexMap.size, ownedCount(player, TICKET)]).toEqual([2, 20, 1]);
  expect(new Set(flop().indexMap.all.map(({ refId }) => refId)).size).toBe(20);
  await expect(re.sendFlopTakeReward(activityId, -1)).rejects.toBeDefined();
  // Tickets are no longer sold once all cards are turned.
  const tips = vi.spyOn(gameHooks, 'showTips');
  await driver.tap('imgGift');
  await waitForText('panel/1/lbName', '一支花签');
  await driver.tap('panel/1/btnBuy');
  expect([tips.mock.lastCall?.[0], driver.views().at(-1)]).toEqual(['牌都翻开了', 'FlopGiftView']);
  await driver.closeView('FlopGiftView');
});

it('refuses to turn cards after the activity has ended', async () => {
  await driver.tap('imgGift');
  await driver.sees('FlopGiftView');
  world.clock.leap(flop().activity.endTime - world.clock.now());
  await syncServerTime();
  await driver.until(() => !driver.views().includes('FlopGiftView'));
  const tips = vi.spyOn(gameHooks, 'showTips');
  await driver.tap('FlopMainView/btnOne');
  expect(tips.mock.lastCall?.[0]).toBe('活动已经结束');
});
