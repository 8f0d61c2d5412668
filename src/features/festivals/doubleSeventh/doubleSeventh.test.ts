import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { getIconRPPath } from '#features/town/mainCity/icons';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { longToNumber } from '#framework/util/longToNumber';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { CmdPayType, TaskState } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, closeViewsAbove, startTestGame, waitForText } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import type { DoubleSeventhFestivalMainViewUI } from '#ui/doubleSeventh/DoubleSeventhFestivalMainView';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { DoubleSeventhFestivalProxy } from './DoubleSeventhFestivalProxy';
import { DoubleSeventhFestivalVO, FestivalPage } from './DoubleSeventhFestivalVO';

/** Age of the server on the third day of the festival, in days. The player has missed the first two. */
const THIRD_DAY = 72;
const GIFT_LIST = 11001;
const [EARRINGS, SHOES] = [509154, 508154];

const { world, player } = await startTestGame((one) => {
  advanceToMondayNoon(one, THIRD_DAY);
  setStartLevel(one, 30);
});
const { re } = DoubleSeventhFestivalProxy;
const festival = () => re.records.get()!;
const id = (): string => festival().activity.activityId;
const calls = (): boolean => RPMgr.isShow(getIconRPPath(eOpenRefId.DOUBLE_SEVENTH_FESTIVAL));

it('allows claiming a task reward unless the task is in progress or already claimed', () => {
  const vo = new DoubleSeventhFestivalVO();
  const states = [TaskState.UnAccepted, TaskState.Accepted, TaskState.Achieved, TaskState.Finished];
  vo.task.fill(states.map((state, taskRefId) => ({ taskRefId, state, progress: 0 })));
  expect([0, 1, 2, 3, 4].map(vo.wishState)).toEqual(['ready', 'open', 'ready', 'done', 'open']);
});

it('shows a badge on each festival page until the player has opened it', () => {
  const vo = new DoubleSeventhFestivalVO();
  Object.assign(vo, { gifts: [], payOuts: [] });
  vo.firstRedPoint = [
    { index: FestivalPage.login, value: 1 },
    { index: FestivalPage.investment, value: 0 },
  ];
  expect([FestivalPage.login, FestivalPage.investment].map((page) => vo.calls(page))).toEqual([false, true]);
});

it('does not open the festival view if the activity has just ended', async () => {
  await driver.until(() => festival().isKnown);
  const running = vi.spyOn(DynamicActivityProxy.re, 'getActivityVOs').mockReturnValue([]);
  await driver.open('DoubleSeventhFestivalMainView');
  running.mockRestore();
  expect(driver.views()).toEqual(['MainCityView']);
});

it('sells the login gifts of days that the player missed', async () => {
  expect(calls()).toBe(true);
  await driver.open('DoubleSeventhFestivalMainView');
  await driver.settle();
  const { imgChat, imgFra } = ViewMgr.it.getMediator('DoubleSeventhFestivalMainView')!
    .view as DoubleSeventhFestivalMainViewUI;
  expect([imgFra, imgChat].map(({ imgIcon }) => imgIcon.skin)).toEqual([
    'icon/headFrame/120008.png',
    'icon/chatBubble/130004.png',
  ]);
  await waitForText('list/0/btnTake', '补签');
  await driver.tap('list/2/btnTake');
  await closeRewardDialog();
  await waitForText('list/3/btnTake', '尚未开始');

  const send = re.sendDoubleSeventhFestivalLoginReward;
  await expect(send(id(), 3, false)).rejects.toBeDefined();
  await expect(send(id(), 4, false)).rejects.toBeDefined();
  await expect(send(id(), 1, false)).rejects.toBeDefined();
  grant(player, [{ id: DIAMONDS, count: 100 }]);
  const before = ownedCount(player, DIAMONDS);
  await driver.tap('list/0/btnTake');
  await driver.tap('btnConfirm');
  await closeRewardDialog();
  expect([before - ownedCount(player, DIAMONDS), festival().giftState(1)]).toEqual([20, 'done']);
});

it("grants each gift of the festival's bridge only once", async () => {
  await driver.tap('tab/3');
  recordAction(player, 'wish', 4);
  await waitForText('list/1/btnTake', '领取');
  await driver.tap('list/0/btnTake');
  await closeRewardDialog();
  await driver.tap('list/1/btnTake');
  await closeRewardDialog();
  driver.answer(CmdCode.DoubleSeventhFestivalTaskUpdateBc, { activityId: id(), task: [{ taskRefId: 99 }] });
  await driver.until(() => festival().task.get(99) !== undefined);
  expect(longToNumber(festival().progress)).toBe(30);
  const send = re.sendDoubleSeventhFestivalProgressReward;
  for (const step of [1, 2]) {
    await send(id(), step);
    // Gifts with new clothes open a detail view.
    await driver.sees('DressDetailView');
    await driver.closeView('DressDetailView');
  }
  expect([ownedCount(player, EARRINGS), ownedCount(player, SHOES)]).toEqual([1, 1]);
  await expect(send(id(), 2)).rejects.toBeDefined();
  await expect(send(id(), 3)).rejects.toBeDefined();
});

it('unlocks a second login gift for each day so far when the gift list is bought', async () => {
  const send = re.sendDoubleSeventhFestivalInvestmentReward;
  await expect(send(id(), 1)).rejects.toBeDefined();
  simulatePayment(player, GIFT_LIST, CmdPayType.DoubleSeventhFestivalType);
  await driver.until(() => festival().buyInvestment);
  await send(id(), 1);
  await closeRewardDialog();
  await expect(send(id(), 1)).rejects.toBeDefined();
  await expect(send(id(), 4)).rejects.toBeDefined();
  // The player has bought the gift list, a paid product, so the button must not offer it again.
  await closeViewsAbove('DoubleSeventhFestivalMainView');
  await driver.tap('tab/1');
  await waitForText('imgBuy/btnBuy', '已拥有');
  await driver.tap('imgBuy/btnBuy');
  await driver.settle();
  expect(driver.views().at(-1)).toBe('DoubleSeventhFestivalMainView');
});

it('keeps earned login gifts claimable until the activity is removed', async () => {
  // The new clothes may have opened more views.
  await closeViewsAbove('DoubleSeventhFestivalMainView');
  await driver.tap('tab/2');
  await waitForText('list/1/lbProgress', '30/30');
  await skipToMidnight(world);
  await skipToMidnight(world, 9);
  // After the end of the festival, payment goals and tasks that the player hasn't reached are marked as over.
  await waitForText('list/2/btnTake', '已结束');
  await driver.tap('tab/3');
  await waitForText('list/2/btnTake', '已结束');
  // The login gift for day 4, the player's last login during the festival, can still be claimed.
  await driver.tap('tab/0');
  await waitForText('list/3/btnTake', '领取');
  await re.sendDoubleSeventhFestivalLoginReward(id(), 4, false);
  await closeRewardDialog();
  await skipToMidnight(world);
  await driver.until(() => !driver.views().includes('DoubleSeventhFestivalMainView'));
  expect([re.records.get(), calls()]).toEqual([undefined, false]);
});
