import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { Node } from '#engine/Node';
import { NetRefusal } from '#framework/net/NetRefusal';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { CmdBuildingStarCastVO, CmdBuildingStarGlobalInfo, CmdBuildingStarTaskInfo, TaskState } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import type { DressMainViewUI } from '#ui/dress/DressMainView';
import { DAY } from '#world/Clock';
import { grant, ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { BuildingStarAuditionVO } from './BuildingStarAuditionVO';
import { BuildingStarMainVO, SeasonState } from './BuildingStarMainVO';
import { BuildingStarProxy } from './BuildingStarProxy';
import { BuildingStarPlayStageRefMgr } from './BuildingStarRefs';
import { BuildingStarTaskVO } from './BuildingStarTaskVO';
import { BuildingStarUtil } from './BuildingStarUtil';
import { buildingStarCtrl } from './badges';
import { playStage } from './playStage';
import { troupe } from './world/troupeSeason';

const LANTERNS = [501101, 502101, 506101, 508101, 511101];
const [AUDITION, ROLE] = [1, 11];
const [STAMINA, DIAMONDS] = [100092, 100002];

const tips = vi.spyOn(UIHelper, 'showTips').mockImplementation(() => {});
/** Starts in the first theatre season, at the level that unlocks the theatre. */
const { player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 4);
  setStartLevel(world, 25);
});
const { re } = BuildingStarProxy;

it.each([
  ['at the start of the season', 0, SeasonState.running, 1, true],
  ['between two auditions', 3 * DAY - 500, SeasonState.running, 2, true],
  ['during the last audition', 11 * DAY, SeasonState.running, 4, true],
  // At `endTime`, the state is still `running`, but `isPlaying` is already false.
  ['at the end of the season', 12 * DAY, SeasonState.running, 2, false],
  ['while rewards can be claimed', 13 * DAY, SeasonState.over, 2, false],
  ['before the season', -1, SeasonState.notOpen, 2, true],
])('finds the phase and the audition of a theatre season: %s', (_, since, state, auditionId, isPlaying) => {
  const openTime = 1_000_000_000_000;
  const now = vi.spyOn(TimerUtils, 'serverTime', 'get').mockReturnValue(openTime + since);
  const season = new BuildingStarMainVO();
  expect([season.getAuditionId(), season.isPlaying]).toEqual([undefined, false]);
  const times = { openTime, endTime: openTime + 12 * DAY, closeTime: openTime + 14 * DAY };
  season.setGlobalInfo(Object.assign(new CmdBuildingStarGlobalInfo(), times));
  season.startAuditionIds = [1];
  expect([season.openGlobalState(), season.getAuditionId(), season.isPlaying]).toEqual([state, auditionId, isPlaying]);
  now.mockRestore();
});

it('sorts claimable tasks first and claimed tasks last', () => {
  const tasks = new BuildingStarTaskVO();
  const become = (refId: number, state: TaskState) =>
    tasks.setCmdBuildingStarTask(Object.assign(new CmdBuildingStarTaskInfo(), { refId, state }));
  const order = () => tasks.getTaskRefs(1).map(({ refId }) => refId);
  become(11, TaskState.Finished);
  become(13, TaskState.Achieved);
  expect([order(), tasks.getTaskCompleteNum(1)]).toEqual([[13, 12, 11], 2]);
  become(13, TaskState.Finished);
  expect(order()).toEqual([12, 13, 11]);
});

it('keeps only the newest role from each audition', () => {
  const audition = new BuildingStarAuditionVO();
  const cast = (auditionId: number, difficultyRefId: number) =>
    Object.assign(new CmdBuildingStarCastVO(), { auditionId, difficultyRefId, isSign: true });
  audition.castInfos = [cast(4, 1), cast(4, 2), cast(5, 3)];
  audition.setBuildingStarCastSign(cast(4, 6));
  expect(audition.castInfos.map(({ difficultyRefId }) => difficultyRefId)).toEqual([3, 6]);
});

it('offers no stamina before the season begins', async () => {
  const now = vi.spyOn(TimerUtils, 'serverTime', 'get').mockReturnValue(re.buildingStarMainVO.openTime - 1);
  const asked = BuildingStarUtil.buyTiLiDialog();
  now.mockRestore();
  await asked;
  expect(tips).toHaveBeenLastCalledWith('尚未开始');
});

it('hides the stamina badge once the player has seen the price', async () => {
  const counter = new Node();
  RPMgr.setNode(counter, buildingStarCtrl.path(2, 'BUILDING_STAR_TILI_MAX'));
  const isLit = (): boolean => RPMgr.isShowByNode(counter);
  await driver.until(() => isLit());
  grant(player, [{ id: DIAMONDS, count: 100 }]);
  const before = ownedCount(player, STAMINA);
  const bought = BuildingStarUtil.buyTiLiDialog();
  await driver.until(() => driver.views().includes('CommonAlertDialog'));
  await driver.until(() => !isLit());
  await driver.tap('btnConfirm');
  await bought;
  expect([ownedCount(player, STAMINA) - before, re.buildingStarMainVO.buyVitTimes]).toEqual([20, 1]);
});

it('skips the finished story when the player resumes an interrupted act', async () => {
  grant(
    player,
    LANTERNS.map((id) => ({ id, count: 1 })),
  );
  await re.sendBuildingStarAuditionStart(AUDITION, ROLE, LANTERNS);
  await re.sendBuildingStarCastSignReq(AUDITION);
  const [row] = BuildingStarPlayStageRefMgr.it.getbuildingStarPlayStageTypeRefs(1, 1);
  const process = vi.fn((option?: number) => re.sendBuildingStarCastProcessReq(AUDITION, option));
  const start = vi.fn(() => re.sendBuildingStarCastStartReq(AUDITION, 1));
  const act = () =>
    playStage(row!, {
      begun: re.cast!.curStage > 0,
      told: re.cast!.passPlot,
      start,
      process,
      battle: (clothes) => re.sendBuildingStarCastBattleReq(AUDITION, clothes),
    });
  const left = act();
  await driver.until(() => driver.views().includes('NewPlotDialog'));
  await driver.settle();
  await driver.tap('NewPlotDialog/btnBack');
  await driver.until(() => driver.views().includes('DressMainView'));
  await driver.closeView('DressMainView');
  expect([await left, re.cast!.passPlot, re.cast!.curStage]).toEqual([null, true, 1]);
  const played = act();
  await driver.until(() => driver.views().includes('DressMainView'));
  await driver.settle();
  const room = ViewMgr.it.getMediator('DressMainView')!.view as DressMainViewUI;
  for (const piece of LANTERNS) room.viewClothes.selected([piece]);
  await driver.tap('btnSave');
  await driver.until(() => driver.views().includes('DressResultView'));
  await driver.advance(15_000);
  await driver.tap('btnNext');
  expect(await played).toBe(true);
  expect([start.mock.calls.length, process.mock.calls.length, re.cast!.stages.length]).toEqual([1, 1, 1]);
});

it('removes the contract when a play ends, even if reloading the season fails once', async () => {
  troupe.runs(player)[0]!.own.signed = 0;
  vi.spyOn(re, 'sendBuildingStarInfo').mockRejectedValueOnce(new NetRefusal(1));
  player.tell(CmdCode.BuildingStarCastEndBc, { difficultyRefId: ROLE, reward: [], totalScore: 1782 });
  await driver.sees('BuildingStarPearOrchardDramaEndDialog');
  expect(re.cast).toBeDefined();
  await driver.until(() => !re.cast);
});
