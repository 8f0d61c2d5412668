import { expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { hooks } from '#engine/hooks';
import { Image } from '#engine/ui/Image';
import { DyActivityUtils } from '#features/activities/activity/DyActivityUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdRedPointType, TaskState } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, closeRewardsAbove, startTestGame, waitForText } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import { grant, ownedCount } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { serverBadgesOf } from '#world/kit/redPoints';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { commonClothingActivityClothingActivityCtrl as ctrl } from './badges';
import { ClothingActivityMoonCloudProxy } from './ClothingActivityMoonCloudProxy';
import { CommonClothingActivityProxy } from './CommonClothingActivityProxy';
import { KOI_LAMP, MOON_DEW } from './PointEventRules';

const [FREE, FOR_GUESTS] = [1, 4];
const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 44);
  setStartLevel(world, 26);
});
const { re } = CommonClothingActivityProxy;
const id = (): string => re.records.ids[0]!;
const hasBadge = (step: string): boolean => RPMgr.isShow(ctrl.path(step));

it('unlocks a piece of the outfit when the player has used enough items', async () => {
  await driver.until(() => !!re.records.get()?.isKnown);
  await driver.open('CommonClothingActivityView');
  await waitForText('txtValue', '0');
  // The full-screen preview shows the background of the suit.
  await driver.tap('boxCharacter');
  const { ui } = ViewMgr.it.getMediator('CommonClothingActivityPreView')!;
  expect(ui.imgBg.skin).toBe(gameHooks.clothingBackground([506146]));
  await driver.closeView('CommonClothingActivityPreView');
  grant(player, [{ id: KOI_LAMP, count: 24 }]);
  await driver.until(() => hasBadge('item') && !hasBadge('gift'));
  await driver.tap('boxCut');
  await driver.tap('btnMax');
  await driver.tap('btnUse');
  await waitForText('txtValue', '120');
  expect(ownedCount(player, KOI_LAMP)).toBe(0);
  await driver.until(() => hasBadge('gift') && !hasBadge('item'));
  await driver.tap('listPiece/0/btnBuy');
  await closeRewardsAbove('CommonClothingActivityView');
  expect(ownedCount(player, 501146)).toBe(1);
  await driver.until(() => !hasBadge('gift'));
  await expect(re.sendTakeReward(id(), 1)).rejects.toBeDefined();
  await expect(re.sendTakeReward(id(), 2)).rejects.toBeDefined();
});

it('shows the background that operators have configured for the event', async () => {
  await driver.closeView('CommonClothingActivityView');
  const { activity } = re.records.get()!;
  // Ignore loading errors: these pictures don't exist.
  const failed = vi.spyOn(hooks, 'failed').mockImplementation(() => {});
  Object.assign(activity, { icon: 'lake', giftIcon: 'basket' });
  await driver.open('CommonClothingActivityView');
  const { ui } = ViewMgr.it.getMediator('CommonClothingActivityView')!;
  const lake = 'ui/commonClothingActivity/lake.jpg';
  expect(ui.btnPack.imgIcon.skin).toBe('ui/commonClothingActivity/basket.png');
  const pictures = ui.children.filter((one) => one instanceof Image && /bg|lake/.test(one.skin));
  expect(pictures).toEqual([ui.imgGround]);
  await driver.tap('boxCharacter');
  expect(ViewMgr.it.getMediator('CommonClothingActivityPreView')!.ui.imgBg.skin).toBe(lake);
  await driver.closeView('CommonClothingActivityPreView');
  await driver.settle();
  failed.mockRestore();
  Object.assign(activity, { icon: '', giftIcon: '' });
});

it('updates the open task list when a new day begins', async () => {
  await driver.tap('btnTask');
  await waitForText('list/1/lbDesc', '处理 5 桩奇遇');
  await driver.tap('listDay/1');
  await waitForText('list/1/lbDesc', '处理 5 桩奇遇');
  await re.sendTakeTaskReward(id(), 101);
  await closeRewardDialog();
  await re.sendTakeGiftReward(id(), FREE);
  await closeRewardDialog();
  await expect(re.sendTakeGiftReward(id(), FREE)).rejects.toBeDefined();
  await expect(re.sendTakeGiftReward(id(), FOR_GUESTS)).rejects.toBeDefined();
  expect(ownedCount(player, KOI_LAMP)).toBe(5);
  await skipToMidnight(world);
  // The list begins with completed tasks.
  await waitForText('list/0/lbDesc', '使用 10 件道具');
  await waitForText('list/1/lbDesc', '换 2 身新搭配');
  await driver.until(() => re.records.get()!.giftInfo.of(FREE) === 0);
  await driver.settle();
  recordAction(player, 'outfit', 2);
  await waitForText('list/1/btnTake', '领取');
  simulatePayment(player, 1006);
  await re.sendTakeGiftReward(id(), FOR_GUESTS);
  await closeRewardDialog();
  await driver.closeView('CommonClothingActivityTaskView');
});

it('shows the pieces, tasks and packs that operators have configured', async () => {
  const { activity, packs, quests, rewards } = re.records.get()!;
  const { extend } = activity;
  await driver.closeView('CommonClothingActivityView');
  const more = [7, 8, 9].map((days) => ({ ...quests[0]!, refId: days * 100, days }));
  const thing = { ...rewards[0]!, reward: '1_200067_1' };
  re.records.keep(id(), {
    packs: [...packs].reverse(),
    quests: [...quests.filter(({ days }) => days > 2), ...more].reverse(),
    rewards: [thing],
  });
  Object.assign(activity, { extend: extend.replace(/_.*/, '_1.2') });
  const today = vi.spyOn(DyActivityUtils, 'getTaskCurrDays').mockReturnValue(9);
  await driver.open('CommonClothingActivityView');
  const { boxCharacter } = ViewMgr.it.getMediator('CommonClothingActivityView')!.ui;
  expect(boxCharacter.children[0]!.displayHeight / boxCharacter.height).toBeCloseTo(1.2);
  await driver.tap('listPiece/0/imgPiece');
  await driver.closeView('ItemInfoDialog');
  await driver.tap('btnTask');
  await driver.tap('listDay/6');
  await driver.tap('listDay/1');
  await waitForText('list/0/lbDesc', quests.find(({ days }) => days === 4)!.desc);
  await driver.closeView('CommonClothingActivityTaskView');
  await driver.tap('btnPack');
  await waitForText('list/1/lbName', packs[1]!.desc);
  await driver.closeView('CommonClothingActivityPackView');
  today.mockRestore();
  Object.assign(activity, { extend });
  re.records.keep(id(), { packs, quests, rewards });
});

it('shows no badge for tasks that are planned for days after the play phase', async () => {
  const { quests, taskInfo } = re.records.get()!;
  const today = vi.spyOn(DyActivityUtils, 'getTaskCurrDays').mockReturnValue(13);
  const ofDay = (days: number) => re.records.keep(id(), { quests: [{ ...quests[0]!, refId: 99, days }] });
  taskInfo.patch({ taskRefId: 99, state: TaskState.Achieved, progress: 1 });
  ofDay(12);
  await driver.until(() => hasBadge('task'));
  ofDay(13);
  await driver.until(() => !hasBadge('task'));
  today.mockRestore();
  re.records.keep(id(), { quests });
});

it('stops selling point items once the player has enough points for the outfit', async () => {
  grant(player, [{ id: KOI_LAMP, count: 1 }]);
  await driver.until(() => hasBadge('item') && hasBadge('pack') && hasBadge('task'));
  recordAction(player, 'useItem', 96, KOI_LAMP);
  await driver.until(() => !hasBadge('item') && !hasBadge('pack') && !hasBadge('task'));
  await driver.tap('btnPack');
  const tips = vi.spyOn(gameHooks, 'showTips');
  await driver.tap('list/1/btnBuy');
  expect([tips.mock.lastCall?.[0], driver.views().at(-1)]).toEqual([
    '福气已经攒够啦',
    'CommonClothingActivityPackView',
  ]);
  await driver.closeView('CommonClothingActivityPackView');
});

it('keeps the badge for unclaimed pieces of the outfit after the play phase', async () => {
  const { activity, rewards } = re.records.get()!;
  const { endTime, awardStartTime } = activity;
  const now = TimerUtils.serverTime;
  re.records.keep(id(), { point: rewards[1]!.value });
  await driver.until(() => hasBadge('gift') && hasBadge('pack'));
  Object.assign(activity, { endTime: now, awardStartTime: now });
  await driver.advance(1000);
  await driver.until(() => hasBadge('gift') && !hasBadge('pack'));
  Object.assign(activity, { endTime, awardStartTime });
});

it("refuses to use an item whose event isn't running", async () => {
  grant(player, [{ id: MOON_DEW, count: 1 }]);
  await expect(ItemProxy.re.sendItemUse(MOON_DEW, 1)).rejects.toBeDefined();
  expect(ownedCount(player, MOON_DEW)).toBe(1);
});

it('adds points for items that are used after the play phase', async () => {
  await skipToMidnight(world, 57 - 46);
  await driver.until(() => re.records.get()?.activity.isOver === true);
  grant(player, [{ id: KOI_LAMP, count: 1 }]);
  const { point } = re.records.get()!;
  await ItemProxy.re.sendItemUse(KOI_LAMP, 1);
  await driver.until(() => re.records.get()!.point === point + 5);
});

it("hides the event's badge in the city once the whole outfit is claimed", async () => {
  const toldAtLogin = () =>
    serverBadgesOf(player).find(({ type }) => type === CmdRedPointType.DyCommonClothingActivity)?.show;
  expect(toldAtLogin()).toBe(true);
  for (const refId of [2, 3, 4, 5]) {
    await re.sendTakeReward(id(), refId);
    await closeRewardsAbove(driver.views()[0]!);
  }
  expect(toldAtLogin()).toBe(false);
  await driver.until(() => !RPMgr.isShow(RPPathMgr.prePath(eOpenRefId.COMMON_CLOTHING_ACTIVITY)));
});

it('counts pieces of the outfit that the player already owns as claimed', async () => {
  player.record.items[501147] = 1;
  await skipToMidnight(world, 73 - 57);
  const { re: moon } = ClothingActivityMoonCloudProxy;
  await driver.until(() => !!moon.records.get()?.isKnown);
  expect([re.records.get(), ownedCount(player, KOI_LAMP)]).toEqual([undefined, 0]);
  expect([moon.records.get()!.point, moon.records.get()!.rewardRefId]).toEqual([120, [1]]);
  await moon.sendTakeGiftReward(moon.records.ids[0]!, FREE);
  await closeRewardDialog();
  await driver.open('ClothingActivityMoonCloudView', 3);
  await driver.until(() => driver.views().includes('ClothingActivityMoonCloudPackView'));
});
