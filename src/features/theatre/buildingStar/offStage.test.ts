import { expect, it, vi } from 'vitest';
import { ItemUtils } from '#data/item/ItemUtils';
import { RPIcon } from '#data/redpoint/RPIcon';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ClothingRefMgr } from '#features/wardrobe/dress/DressRefs';
import { RPPath } from '#framework/enums/RPPath';
import { Language } from '#framework/Language';
import { NetRefusal } from '#framework/net/NetRefusal';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { confirmAction } from '#kit/view/ask';
import { CmdCode } from '#protocol/codes';
import { TaskState } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame, waitForText } from '#tests/driver/play';
import { returnToCity } from '#tests/driver/returnToCity';
import type { BuildingStarTheatreMainViewUI } from '#ui/buildingStar/BuildingStarTheatreMainView';
import type { DressMainViewUI } from '#ui/dress/DressMainView';
import { DAY, MINUTE } from '#world/Clock';
import { befriend, endFriendship } from '#world/kit/friends';
import { deduct, grant, ownedCount } from '#world/kit/goods';
import { botsOf } from '#world/kit/people';
import { recordAction } from '#world/kit/recordAction';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { SeasonState } from './BuildingStarMainVO';
import { BuildingStarProxy } from './BuildingStarProxy';
import { BUILDING_STAR_TI_LI, PI_LAO, XIN_QING, ZI_MING } from './BuildingStarRules';
import { buildingStarCtrl } from './badges';
import { troupe } from './world/troupeSeason';

const LANTERNS = [501101, 502101, 506101, 508101, 511101];

const tips = vi.spyOn(UIHelper, 'showTips').mockImplementation(() => {});
const gains = vi.spyOn(UIHelper, 'showTipsReward').mockImplementation(() => {});
/** Starts on the first day of a season, at the level that unlocks the theatre, with a bot as a friend. */
const { world, player } = await startTestGame((made) => {
  advanceToMondayNoon(made, 4);
  setStartLevel(made, 25);
  made.events.on('created', (created) => befriend(created, botsOf(created)[0]!));
});
const { re } = BuildingStarProxy;

/** Waits for a view that opens automatically. Closes popups of other features that cover it. */
const waitForPopup = (view: string): Promise<unknown> =>
  driver.until(() => {
    for (const guest of ['SpokesmanGetRedBagView', 'LimitCaravanView']) ViewMgr.it.popByName(guest);
    return driver.views().at(-1) === view;
  });
const isLit = (...steps: (string | number)[]): boolean => RPMgr.isShow(buildingStarCtrl.path(...steps));

it("explains why the player can't rest now", async () => {
  await driver.open('BuildingStarTheatreMainView');
  await driver.tap('viewProject1');
  await driver.sees('BuildingStarTangquanDialog');
  const state = vi.spyOn(re.buildingStarMainVO, 'openGlobalState').mockReturnValue(SeasonState.notOpen);
  await driver.tap('btnStart');
  expect(tips).toHaveBeenLastCalledWith(Language.t6);
  state.mockRestore();
  await driver.tap('btnStart');
  expect(tips).toHaveBeenLastCalledWith(Language.x125);
  const strength = [{ id: BUILDING_STAR_TI_LI, count: 50 }];
  deduct(player, strength);
  grant(player, [{ id: PI_LAO, count: 20 }]);
  await driver.until(() => ItemUtils.getResItemNum(PI_LAO) === 20);
  await driver.tap('btnStart');
  expect(tips).toHaveBeenLastCalledWith(Language.p426);
  await driver.sees('CommonAlertDialog');
  await driver.closeView('CommonAlertDialog');
  await driver.closeView('BuildingStarTangquanDialog');
  grant(player, strength);
});

it('refreshes the list of friends after the server refuses an invitation', async () => {
  const [friend] = botsOf(player);
  await driver.open('BuildingStarTangquanFriendDialog', [2]);
  await driver.tap('listTitle/1');
  await waitForText('listFriend/0/btnFirst', Language.x72);
  endFriendship(friend!, player);
  await driver.tap('listFriend/0/btnFirst');
  await driver.until(() => ViewMgr.it.getMediator('BuildingStarTangquanFriendDialog')!.ui.listFriend.length === 0);
  await driver.closeView('BuildingStarTangquanFriendDialog');
  befriend(player, friend!);
});

it('grants the displayed amount of mood for resting with a friend', async () => {
  await driver.tap('viewProject3');
  await driver.sees('BuildingStarTangquanDialog');
  await waitForText('labGain', '心情+15');
  await driver.tap('boxInvitation');
  await driver.sees('BuildingStarTangquanFriendDialog');
  await driver.tap('listTitle/1');
  await waitForText('listFriend/0/btnFirst', Language.x72);
  await driver.tap('listFriend/0/btnFirst');
  await waitForText('listFriend/0/btnFirst', Language.x73);
  // `confirmAction` opens a dialog above the friend list. Both close when the friend accepts the invitation.
  void confirmAction('');
  await driver.sees('CommonAlertDialog');
  world.clock.advance(MINUTE);
  await driver.sees('BuildingStarTangquanDialog');
  await waitForText('labGain', '心情+16');
  const before = ownedCount(player, XIN_QING);
  await driver.tap('btnStart');
  await driver.sees('BuildingStarTangquanShowDialog');
  gains.mockClear();
  await driver.sees('BuildingStarTangquanDialog');
  await driver.settle();
  expect([ownedCount(player, XIN_QING) - before, gains.mock.calls]).toEqual([16, [[XIN_QING, 16]]]);

  // Ending the friendship also ends the shared rest break, so the player can invite another friend.
  const [friend] = botsOf(player);
  endFriendship(friend!, player);
  await waitForText('labGain', '心情+15');
  await driver.tap('boxInvitation');
  await driver.sees('BuildingStarTangquanFriendDialog');
  await driver.closeView('BuildingStarTangquanFriendDialog');
  befriend(player, friend!);
  await waitForText('labGain', '心情+16');
  await driver.closeView('BuildingStarTangquanDialog');
});

it('moves a theatre task to the end of the list after its reward is claimed', async () => {
  await driver.tap('viewProject2');
  await driver.sees('BuildingStarPearOrchardView');
  await driver.tap('viewProject7');
  await driver.sees('BuildingStarScriptGagsShowView');
  await waitForText('listScriptGagsShow/0/view1/labNum', '0/3');
  recordAction(player, 'flower', 3);
  await waitForText('listScriptGagsShow/0/view1/labNum', '1/3');
  await driver.tap('listScriptGagsShow/0/view1');
  await driver.sees('BuildingStarScriptGagsSingleShowView');
  await waitForText('listScriptGagsShow/0/html', '给好友送 3 朵花');
  // The server may report more progress than the task requires.
  const { refId } = re.buildingStarTaskVO.getTaskRefs(1)[0]!;
  player.tell(CmdCode.BuildingStarTaskChangeBc, { task: { refId, progress: 4, state: TaskState.Achieved } });
  await waitForText('listScriptGagsShow/0/lbProgress', '4/3');
  await driver.tap('listScriptGagsShow/0/btnTake');
  await waitForText('listScriptGagsShow/2/html', '给好友送 3 朵花');
  for (const view of ['BuildingStarScriptGagsSingleShowView', 'BuildingStarScriptGagsShowView'])
    await driver.closeView(view);
});

it('shows the outfits of the candidates in an audition ranking', async () => {
  await driver.tap('viewProject5');
  await driver.sees('BuildingStarPearOrchardAuditionView');
  await driver.tap('listAudition/0/view1/btnRank');
  await driver.sees('BuildingStarRankView');
  await waitForText('lb1', '《灯下奇缘》试镜榜');
  await driver.tap('listRank/1');
  await driver.tap('btnClothes');
  const outfit = re.rankList[1]!.data.extInfo.split('#').map(Number);
  await waitForText('viewClothes/listCloth/0/txtName', ClothingRefMgr.it.rowOf(outfit[0]!)!.name);
  await driver.tap('imgClick');
  for (const view of ['BuildingStarRankView', 'BuildingStarPearOrchardAuditionView']) await driver.closeView(view);
});

it('shows the badge for a popularity level-up on each page of the theatre', async () => {
  grant(player, [{ id: ZI_MING, count: 60 }]);
  for (const view of ['BuildingStarTheatreMainView', 'BuildingStarPearOrchardView', 'BuildingStarScriptGagsShowView']) {
    await driver.open(view);
    const [badge] = (ViewMgr.it.getTop()!.ui as BuildingStarTheatreMainViewUI).viewTitle.children.filter(
      (child) => child instanceof RPIcon,
    );
    expect([view, badge?.visible]).toEqual([view, true]);
  }
  for (const view of ['BuildingStarScriptGagsShowView', 'BuildingStarPearOrchardView']) await driver.closeView(view);
  deduct(player, [{ id: ZI_MING, count: 60 }]);
});

it('pays the reward of each popularity level only once', async () => {
  await driver.tap('viewTitle');
  await driver.sees('BuildingNewStarCoffeeTableMainView');
  await driver.tap('btnPromotion');
  expect(tips).toHaveBeenLastCalledWith(Language.x124);
  grant(player, [{ id: ZI_MING, count: 60 }]);
  await waitForText('labCurKnownNum', '60');
  await driver.tap('btnPromotion');
  await driver.sees('BuildingStarCoffeeTablePromoteDialog');
  await driver.closeView('BuildingStarCoffeeTablePromoteDialog');
  await waitForText('labTalKnownNum', '/160');
  await driver.tap('boxBecome');
  await driver.sees('BuildingStarBecomeFamousMainView');
  const steps = [1, 2, 3].map((level) => `panel/${10 - level}`);
  for (const step of steps) await driver.tap(step);
  expect(tips).toHaveBeenLastCalledWith(Language.x116);
  await driver.until(() => re.buildingStarMainVO.levelRewardRefIds.join() === '1,2');
  await driver.tap(steps[0]!);
  expect(tips).toHaveBeenLastCalledWith(Language.x115);
  expect(isLit(RPPath.BUILDING_STAR_COFFEE_TABLE)).toBe(false);
  for (const view of ['BuildingStarBecomeFamousMainView', 'BuildingNewStarCoffeeTableMainView'])
    await driver.closeView(view);
});

async function pass(days: number): Promise<void> {
  world.clock.leap(days * DAY);
  await syncServerTime();
}

it('lets the winner of a theatre season choose a stage outfit', async () => {
  grant(
    player,
    LANTERNS.map((id) => ({ id, count: 1 })),
  );
  await returnToCity(driver);
  troupe.runs(player)[0]!.score.add(1_000_000);
  expect(re.buildingStarTangquanVO.coopPlayer).not.toBeNull();
  await driver.open('BuildingStarTangquanDialog', [2]);
  await pass(12);
  // The dialog closes at the end of the season, because players can't rest any more.
  await driver.until(() => !driver.views().includes('BuildingStarTangquanDialog'));
  player.tell(CmdCode.HourRefreshBc, { hour: 0 });
  await driver.until(() => re.buildingStarTangquanVO.coopPlayer === null);
  await waitForPopup('BuildingStarTheatreStageGoToDialog');
  await waitForText('labRank', '总分头名');
  await driver.tap('btnGoto');
  await driver.sees('BuildingStarTheatreStageView');
  await waitForText('labTitle', '第一季');
  // The dates include the two days for claiming rewards. The next season opens on the 22nd.
  await waitForText('labTime', '2026.06.08-2026.06.21');
  await waitForText('BuildingStarTheatreStageView/labName', player.record.nickname);
  await driver.tap('boxModelling');
  await driver.sees('DressMainView');
  await driver.settle();
  const room = ViewMgr.it.getMediator('DressMainView')!.view as DressMainViewUI;
  for (const piece of LANTERNS) room.viewClothes.selected([piece]);
  await driver.tap('btnSave');
  await driver.tap('CommonAlertDialog/btnConfirm');
  await driver.sees('BuildingStarTheatreStageView');
  const history = re.buildingStarRankTopHistoryVO;
  expect(history.getBuildingStarRankTopSeasonInfo(1)!.images[1]!.clothingRefId).toEqual(LANTERNS);
  await driver.closeView('BuildingStarTheatreStageView');

  const due = [2, RPPath.BUILDING_STAR_ACTIVITY_RANK, 0] as const;
  expect(isLit(...due)).toBe(true);
  await driver.open('BuildingStarRankActivityDetailView');
  await driver.tap('imgRankReward');
  await driver.sees('BuildingStarRankActivityRewardView');
  await driver.tap('list/0/btnTake');
  await driver.until(() => !isLit(...due));

  // The reward view counts down to the end of the time for claiming rewards.
  await waitForText('lbWhat', '领奖剩余');
  const begun = (): string => re.buildingStarMainVO.startAuditionIds.join();
  expect(begun()).toBe('1,2,3,4');
  // The server refuses the first two requests for the new season, so the client must retry.
  const told = vi.spyOn(re, 'sendBuildingStarInfo');
  for (let i = 0; i < 2; i++) told.mockRejectedValueOnce(new NetRefusal(1));
  await pass(2);
  await driver.until(() => begun() === '1');
  await waitForText('lbWhat', '距落幕');
  await returnToCity(driver);
  await pass(12);
  await waitForPopup('BuildingStarTheatrePumpDialog');
  expect(await driver.text('viewHead2/labName')).not.toBe(player.record.nickname);
  ViewMgr.it.push('BuildingStarTheatreStageView');
  await waitForText('BuildingStarTheatreStageView/labTitle', '第二季');
});
