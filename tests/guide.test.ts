import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { hooks } from '#engine/hooks';
import { stage } from '#engine/Stage';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { GuideNewRefMgr } from '#features/town/guide/GuideRefs';
import { MainCityTab } from '#features/town/mainCity/MainCityTab';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Global } from '#framework/util/Global';
import { LayerMgr } from '#framework/view/LayerMgr';
import { whenOnStreet } from '#platform/notice/whenOnStreet';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType, TaskState } from '#protocol/net';
import type { GuideMainUI } from '#ui/guide/GuideMain';
import { grant, RENOWN } from '#world/kit/goods';
import { startTestWorld } from '#world/testing/past';
import type { World } from '#world/world';
import { enter, password, signUp } from './driver/enter';
import { startClient } from './driver/game';
import { driver } from './driver/headless';

const MONEY = 100001;
const THREE_MINUTES = 180_000;
const MAX_TAPS = 40;
/** Guide steps that don't mask the screen: the player can also tap other controls. */
const UNMASKED_STEPS = [801, 901];
/** Number of frames for which taps may be blocked while views open or a request runs. */
const MAX_BLOCKED_FRAMES = 60;

const errors: string[] = [];
let world: World;
let darkFrames = 0;

beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  world = await startTestWorld();
  await startClient(world, undefined, '');
  hooks.failed = (error, where) => void errors.push(`${where}: ${(error as Error).stack}`);
  clock.frameLoop(1, errors, checkMask);
});
afterAll(() => world.close());

/** Reports an error if the guide masks the screen but the highlighted control can't be tapped. */
function checkMask(): void {
  const tap = LayerMgr.it.guideLayer.find('guideTap');
  const isDark = tap?.isSeen && (tap.parent!.parent as GuideMainUI).maskBg.visible;
  const middle = isDark ? tap.localToGlobal({ x: tap.width / 2, y: tap.height / 2 }) : null;
  darkFrames = middle && stage.nodeAt(middle.x, middle.y) !== tap ? darkFrames + 1 : 0;
  if (darkFrames === MAX_BLOCKED_FRAMES)
    errors.push(`the guide blocks all taps at step ${Global.logGuideId}. Open views: ${driver.views()}`);
}

const shop = () => BuildingProxy.re.getIndustryInfoVO(1);
const isGrown = (): boolean => (shop()?.workerNum ?? 0) >= 3 && shop()!.buildBaseInfoVO.level >= 2;
const step = (id: number): Promise<void> => driver.until(() => Global.logGuideId === id);
/** The current player's items on the server. */
const serverItems = () => world.players.get(GlobalData.player.playerId)!.record.items;

/** Taps only the control that the guide's hand points at, until a condition holds. */
async function follow(until: () => boolean): Promise<void> {
  const hand = (): boolean => LayerMgr.it.guideLayer.find('guideTap')?.isSeen ?? false;
  for (let i = 0; i < MAX_TAPS; i++) {
    await driver.until(() => until() || hand());
    if (until()) return;
    await driver.tap('guideTap');
    await driver.settle();
  }
  throw new Error(`The guide is stuck at step ${Global.logGuideId}. Open views: ${driver.views()}`);
}

async function skipIntroVideo(): Promise<void> {
  await driver.until(() => driver.views().includes('OpeningView2'));
  await driver.tap('imgContinue');
  await skipStory();
}

/** Skips the first story scene, which follows the intro video. */
async function skipStory(): Promise<void> {
  await driver.until(() => driver.views().includes('NewPlotDialog'));
  await driver.settle();
  await driver.tap('imgSkip');
}

/** Makes a main task the current one in the client. */
function setMainTask(taskRefId: number): Promise<unknown> {
  const task = { type: CmdTaskType.mainType, taskRefId, state: TaskState.Accepted, progress: 0 };
  driver.answer(CmdCode.TaskInfoList, { taskInfo: [task], activeRewardInfo: [] });
  return TaskProxy.re.requestLoginTaskInfo();
}

async function comeBack(account: string): Promise<void> {
  GameMgr.it.forceExitGame();
  await driver.type('inputUsername', account);
  await driver.type('inputPassword', password);
  for (const view of ['AccountDialog', 'LoginView']) {
    await driver.tap('btnLogin');
    await driver.until(() => !driver.views().includes(view));
  }
}

it('guides a new player to three workers and a larger shop within three minutes', async () => {
  await enter(driver, 'alin');
  const start = clock.now;
  // The intro video has replaced the login view.
  expect(driver.views()).toEqual(['OpeningView2']);
  // The intro video ends automatically, even while a dialog asks whether to skip it.
  await driver.tap('panel');
  await driver.until(() => driver.views().includes('CommonAlertDialog'));
  for (let second = 0; second < 25; second++) await driver.advance(1000);
  expect(driver.views()).not.toContain('CommonAlertDialog');
  await skipStory();
  await follow(isGrown);
  expect(clock.now - start).toBeLessThan(THREE_MINUTES);
  expect(errors).toEqual([]);
});

it("highlights a tappable control in each guide step after the shop's expansion", async () => {
  serverItems()[MONEY] = 1_000_000;
  await BuildingProxy.re.sendBuildingLevelUp(1);
  // Raise the player to level 3, which brings the first partner.
  grant(world.players.get(GlobalData.player.playerId)!, [{ id: RENOWN, count: 100 }]);
  await driver.until(() => TalentProxy.re.getTalentNum() > 0);
  await driver.settle();
  const rows = [
    [() => setMainTask(4), 501, 502, 503],
    [() => setMainTask(1501), 1201, 1202],
    [() => setMainTask(1301), 1001, 1002, 1003],
    [() => setMainTask(1303), 1101, 1102, 1103, 1104],
    [() => setMainTask(7), 1301, 1302, 1303],
    [() => setMainTask(9), 601, 602],
    [() => setMainTask(11), 701],
    [async () => EventCenter.event(NotifyName.FUC_OPEN_NEW, [[201]]), 801],
    [() => setMainTask(16), 901],
  ] as const;
  const greet = vi.fn();
  for (const [begin, ...steps] of rows) {
    while (driver.views().length > 1) {
      await driver.closeView(driver.views().at(-1)!);
      await driver.settle();
    }
    await begin();
    for (const id of steps) {
      await step(id);
      // Other popups must wait as long as the guide masks the screen.
      if (id === 701) whenOnStreet(greet);
      expect(greet).toHaveBeenCalledTimes(UNMASKED_STEPS.includes(id) ? 1 : 0);
      await follow(() => Global.logGuideId !== id);
    }
  }
  expect(errors).toEqual([]);
});

it('resumes the guide after a refused request, a closed dialog or a new login', async () => {
  GameMgr.it.forceExitGame();
  await driver.settle();
  expect(LayerMgr.it.guideLayer.numChildren).toBe(0);
  await signUp(driver, 'bela');
  await driver.until(() => driver.views().includes('OpeningView2'));
  await comeBack('bela');
  await driver.until(() => driver.views().includes('OpeningView2'));
  // Check that the intro video doesn't end automatically while the client reconnects.
  AppFacade.it.sendNotification(NotifyName.START_SOCKET_RECONNECT);
  for (let second = 0; second < 25; second++) await driver.advance(1000);
  expect(driver.views()).toContain('OpeningView2');
  AppFacade.it.sendNotification(NotifyName.SOCKET_RECONNECT_SUC);
  await driver.tap('imgContinue');
  // Check that a loading animation is visible until the city opens, which takes long on a slow phone.
  const isLoading = LayerMgr.it.topLayer.children.some(
    (cover) => cover.getChildAt(1) instanceof Skeleton && cover.isSeen,
  );
  expect([driver.views(), isLoading]).toEqual([['OpeningView2'], true]);
  await driver.until(() => driver.views().includes('NewPlotDialog'));
  await driver.settle();
  // Log in again during the story scene after the intro video: only the story scene is repeated.
  await comeBack('bela');
  await driver.until(() => driver.views().length > 0);
  expect(driver.views()[0]).toBe('MainCityView');
  await skipStory();
  await follow(() => Global.logGuideId === 203);

  const items = serverItems();
  const money = items[MONEY]!;
  items[MONEY] = 0;
  await driver.tap('guideTap');
  await driver.settle();
  expect([Global.logGuideId, shop()!.isOpen]).toEqual([203, false]);
  items[MONEY] = money;

  await driver.closeView('BuildingBuildlDialog');
  for (const id of [301, 302, 303, 304, 401]) {
    await follow(() => Global.logGuideId === id);
    await comeBack('bela');
    await driver.until(() => driver.views().includes('MainCityView'));
  }
  await follow(isGrown);
  expect(errors).toEqual([]);
});

it('continues the guide if the player left while buying the first shop', async () => {
  GameMgr.it.forceExitGame();
  await signUp(driver, 'dina');
  await skipIntroVideo();
  await follow(() => Global.logGuideId === 203);
  await BuildingProxy.re.sendUnlockIndustry(1);
  await comeBack('dina');
  await driver.until(() => driver.views().includes('MainCityView'));
  await follow(isGrown);
  await driver.settle();
  expect(Global.logGuideId).toBe(0);
  expect(errors).toEqual([]);
});

it('introduces a newly unlocked game feature only after the current guide steps', async () => {
  GameMgr.it.forceExitGame();
  await signUp(driver, 'cora');
  await skipIntroVideo();
  await follow(() => Global.logGuideId === 303);
  EventCenter.event(NotifyName.FUC_OPEN_NEW, [[201]]);
  await follow(isGrown);
  await step(801);
  // Guide step 801 ends as soon as the home tab opens, even if the player hasn't tapped the highlighted button.
  EventCenter.event(NotifyName.MAIN_CITY_CHANGE_TAB, MainCityTab.Home);
  await step(0);
  expect(errors).toEqual([]);
});

it('skips guide steps for a main task that the player has already done', async () => {
  GameMgr.it.forceExitGame();
  await signUp(driver, 'dora');
  await skipIntroVideo();
  await follow(() => Global.logGuideId === 203);
  await driver.closeView('BuildingBuildlDialog');
  await setMainTask(9);
  await step(601);
  await setMainTask(10);
  await driver.until(() => GuideNewRefMgr.it.getGroup(6)!.isDone());
  expect(errors).toEqual([]);
});

it("starts the guide at the matching step if the task's view is already open", async () => {
  GameMgr.it.forceExitGame();
  await signUp(driver, 'ella');
  await skipIntroVideo();
  await follow(() => Global.logGuideId === 203);
  await driver.closeView('BuildingBuildlDialog');
  await driver.open('MainlineChapterView');
  await setMainTask(1501);
  await step(1202);
  expect(driver.views()).toContain('MainlineChapterView');
  expect(errors).toEqual([]);
});
