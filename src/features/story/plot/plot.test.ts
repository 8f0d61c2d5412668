import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerData } from '#data/player/PlayerData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { RefLoader } from '#data/ref/RefLoader';
import { rows } from '#data/ref/rows';
import { fullRow } from '#data/ref/table';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { nodeCount } from '#engine/Node';
import { SkeletonFile } from '#engine/skeleton/SkeletonFile';
import { HtmlBox } from '#engine/ui/HtmlBox';
import type { Label } from '#engine/ui/Label';
import { MainlineProxy } from '#features/story/mainline/MainlineProxy';
import { StageRefMgr } from '#features/story/mainline/MainlineRefs';
import { buildingStarPlayStageRef } from '#features/theatre/buildingStar/tables';
import { DressHelper } from '#features/wardrobe/dress/DressHelper';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { ePlotTalent } from '#framework/enums/mainline';
import { eBackgroundMusic } from '#framework/enums/views';
import { AppFacade } from '#framework/facade/AppFacade';
import { registerProxies } from '#framework/facade/BaseProxy';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { ViewMgr } from '#framework/view/ViewMgr';
import { typeWriter } from '#kit/effect/typeWriter';
import { MusicManager } from '#kit/sound/MusicManager';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import { readJson } from '../../../../tools/lib/files';
import { packedTables } from '../../../../tools/tables/pack';
import { DialogueRefMgr } from './DialogueRefMgr';
import { loadDialogRes } from './loadDialogRes';
import { PlotUtil } from './PlotUtil';
import { replayableChapters } from './replayableChapters';
import { type DialogueRow, dialogueOtherRef, dialoguePlayRef } from './tables';
import { MainlineMemoryLevelItem } from './view/item/MainlineMemoryLevelItem';

const { not, option } = ePlotTalent;
const [START, SKIP, FINISH] = [1, 2, 3];
const SCENE = 77;

let server: FakeServer;
const tips = vi.spyOn(UIHelper, 'showTips').mockImplementation(() => {});

const line = (dialogueId: number, next: number, more: Partial<DialogueRow> = {}): DialogueRow =>
  fullRow(dialogueOtherRef, {
    dialogueId,
    next,
    dialogueGroupId: SCENE,
    talentPos: not,
    desc: `line ${dialogueId}`,
    ...more,
  });
const choice = (dialogueId: number, ...nexts: number[]): DialogueRow =>
  line(dialogueId, 0, { talentPos: option, optionCountList: nexts.map((next, i) => [i + 5, `to ${next}`, next]) });

/** Plays the lines as one scene. Returns a list that records chosen options and how the scene ended. */
async function play(...lines: DialogueRow[]): Promise<unknown[]> {
  const told: unknown[] = [];
  DialogueRefMgr.it.setObservatoryDialogue(lines);
  PlotUtil.openPlotDialogView2(
    SCENE,
    eBackgroundMusic.Home,
    (skipped) => told.push(skipped ? 'skipped' : 'closed'),
    1,
    103,
    false,
    NotifyName.MAINLINE_DIALOG_PASS_LEVEL,
    false,
    (id) => told.push(id),
  );
  await driver.settle();
  return told;
}

const dialog = () => ViewMgr.it.getMediator('NewPlotDialog');
const shown = (): number => (dialog() as any).row.dialogueId;
const records = () =>
  server.askedFor(CmdCode.SectionRecord).map(({ status, dialogueRefId }) => [status, dialogueRefId]);
/** Shows the whole text of the current line, then continues with the next line. */
async function goOn(): Promise<void> {
  const item = (dialog() as any).item;
  item.event('click');
  item.event('click');
  await driver.settle();
}

beforeAll(setUpViews);
beforeEach(() => {
  ViewMgr.it.popAll();
  server = connectFakeServer();
  registerProxies([PlayerProxy, DressProxy]);
  GlobalData.player = new PlayerData();
  tips.mockClear();
});

it("calls the end handler of a scene before sending the scene's end event", async () => {
  const told = await play(line(1, 2), line(2, 1));
  const owner = {};
  AppFacade.it.listen(owner, {
    [NotifyName.MAINLINE_DIALOG_PASS_LEVEL]: ({ stageRefId }) => told.push(`level ${stageRefId}`),
  });
  await goOn();
  expect(shown()).toBe(2);
  // Line 2 leads back to line 1. A repeated line ends the scene.
  await goOn();
  await driver.until(() => !dialog());
  expect([told, records()]).toEqual([
    ['closed', 'level 103'],
    [
      [START, 1],
      [FINISH, 2],
    ],
  ]);
  AppFacade.it.news.release(owner);
});

it('skips a scene only up to the next choice', async () => {
  const told = await play(line(1, 2), line(2, 3), choice(3, 4, 5), line(4, 5), line(5, 0));
  await driver.tap('imgSkip');
  expect(shown()).toBe(3);
  await driver.tap('imgSkip');
  expect([shown(), tips.mock.calls.length]).toEqual([3, 1]);
  (dialog() as any).item.listOption.selectHandler(0);
  await driver.settle();
  expect([shown(), (dialog() as any).read.map((row: DialogueRow) => row.dialogueId)]).toEqual([4, [1, 3]]);
  await driver.tap('imgSkip');
  await driver.until(() => !dialog());
  expect([told, records()]).toEqual([
    [5, 'skipped'],
    [
      [START, 1],
      [SKIP, 4],
    ],
  ]);
});

it("repeats the player's last choice during auto-play", async () => {
  const kept = new Map<string, string>();
  const localStorage = { getItem: (key: string) => kept.get(key) ?? null, setItem: kept.set.bind(kept) };
  vi.stubGlobal('localStorage', localStorage);
  UserLocalStore.setDialogAutoPlay();
  const meet = () => play(choice(1, 2, 3), line(2, 0), line(3, 0));
  await meet();
  expect(shown()).toBe(1);
  (dialog() as any).item.listOption.selectHandler(1);
  await driver.until(() => !dialog());
  const told = await meet();
  expect(shown()).toBe(3);
  await driver.until(() => !dialog());
  expect(told).toEqual([6, 'closed']);
  vi.spyOn(gameHooks, 'playerId').mockReturnValue(2);
  await meet();
  expect(shown()).toBe(1);
  vi.unstubAllGlobals();
});

it('reports a scene as closed, not skipped, after the back button', async () => {
  const music = MusicManager.ins();
  const volume = music.musicVolume;
  const factor = vi.spyOn(music, 'musicFactor', 'set');
  const told = await play(line(1, 2, { bgm: '2_1_0_30' }), line(2, 0));
  await driver.tap('btnBack');
  await driver.until(() => !dialog());
  expect([told, records().at(-1)]).toEqual([['closed'], [SKIP, 1]]);
  expect([factor.mock.calls, music.musicVolume]).toEqual([[[0.3], [1]], volume]);
});

it('plays the rest of a scene automatically when auto-play is switched on', async () => {
  await play(line(1, 2), line(2, 3), line(3, 0));
  await driver.tap('boxAuto');
  expect(await driver.text('boxAuto')).toBe('停下');
  await driver.until(() => !dialog());
  expect(records()).toEqual([
    [START, 1],
    [FINISH, 3],
  ]);
});

it('fills the tallest screens with the background picture', async () => {
  const height = vi.spyOn(ScreenAdapter, 'height', 'get').mockReturnValue(1668);
  await play(line(1, 0, { bg: 'quay-day' }));
  height.mockRestore();
  const { item } = dialog() as any;
  const { imgBg } = item;
  const edges = [0, imgBg.height].map((y) => item.globalToLocal(imgBg.localToGlobal({ x: 0, y })).y - item.height / 2);
  expect(edges.map(Math.round)).toEqual([-834, 834]);
});

it('hides the background until the eyelid animation has loaded', async () => {
  let onEyes!: (file: null) => void;
  const load = vi.spyOn(SkeletonFile, 'load').mockImplementationOnce((_, done) => {
    onEyes = done;
  });
  await play(line(1, 0, { bg: 'boutique-day', bgInMove: '1' }));
  const isShown = (): boolean => (dialog() as any).item.spBackground.isSeen;
  const before = isShown();
  onEyes(null);
  expect([before, isShown()]).toEqual([false, true]);
  load.mockRestore();
});

it('keeps the position and scale of a figure that also appears in the next line', async () => {
  const figure = (icon: string, iconInMove = ''): Partial<DialogueRow> => ({ iconType: 1, icon, iconInMove });
  await play(
    line(1, 2, figure('101-smile', '1_150_0.1#3_40_0')),
    line(2, 3, figure('101-sad')),
    line(3, 0, figure('102-sad')),
  );
  const stands = () => {
    const { spNpc, width } = (dialog() as any).item;
    return [spNpc.scaleX, spNpc.x - width / 2];
  };
  const seen = [stands()];
  for (let i = 0; i < 2; i++) {
    await goOn();
    seen.push(stands());
  }
  expect(seen).toEqual([
    [1.5, 40],
    [1.5, 40],
    [1, 0],
  ]);
});

it("dresses the heroine's model again only if the clothes change", async () => {
  const wear = vi.spyOn(DressHelper, 'setModelClothes');
  const before = nodeCount();
  const heroine: Partial<DialogueRow> = { iconType: 2, clothId: '501101,508101' };
  await play(line(1, 2, heroine), line(2, 3, heroine), line(3, 0, { ...heroine, iconFace: '511101' }));
  await goOn();
  expect(wear).toHaveBeenCalledOnce();
  await goOn();
  expect(wear.mock.lastCall?.[1]).toEqual([501101, 508101, 511101]);
  await goOn();
  await driver.until(() => !dialog());
  await driver.advance(1000);
  expect(nodeCount()).toBe(before);
});

it("calls the end handler of a scene that doesn't exist", () => {
  const ended = vi.fn();
  PlotUtil.openPlotDialogView(404_404, eBackgroundMusic.Home, ended);
  expect([ended.mock.calls, dialog()]).toEqual([[[false]], null]);
});

it("shows special characters of the player's name in dialogue lines", async () => {
  GlobalData.player.nickname = '<b>$&';
  const desc = '{player}！';
  await play(line(1, 2, { desc }), line(2, 0, { desc, talentPos: ePlotTalent.leftExclamation }));
  (dialog() as any).item.event('click');
  expect((dialog() as any).item.htmlContent.html.source).toBe('&#60;b&#62;$&#38;！');
  await goOn();
  expect((dialog() as any).item.boxExclamation.children.map(({ text }: Label) => text)).toEqual([...'<b>$&！']);
});

it('never splits HTML tags or entities while text appears letter by letter', () => {
  const box = new HtmlBox();
  const done = vi.fn();
  const steps: string[] = [];
  typeWriter(box, '&<', done, 10);
  for (let i = 0; i < 3; i++) {
    steps.push(box.html.source);
    clock.step(10);
  }
  expect(steps[1]).toMatch(/^&#38;<font/);
  expect([box.html.source, done.mock.calls.length]).toEqual(['&#38;&#60;', 1]);
});

/** Loads the scenes of chapters 1 to 10 and of all plays from the game's real design tables, not from test data. */
async function bringStory(): Promise<void> {
  vi.spyOn(RefLoader.it, 'loadSingleRef').mockResolvedValue();
  const tables = await packedTables();
  for (const file of ['DialogueMainRef_1', dialoguePlayRef.name]) {
    RefLoader.it.put(JSON.parse(tables.get(`ref/${file}.json`)!));
  }
  await DialogueRefMgr.it.loadDialogueMainRef(3);
  await DialogueRefMgr.it.loadFile(dialoguePlayRef.name);
}

it('reaches the end of every scene of the story and of all plays after any choice', async () => {
  await bringStory();
  const story = StageRefMgr.it.getAllRefs().flatMap((row) => [row.enterScriptId, row.passScriptId]);
  const { tables } = readJson<{ tables: Record<string, { plotId: number }[]> }>('world/activities/newStar.json');
  const acts = [...rows(buildingStarPlayStageRef), ...tables.buildingStarNewPlayRef!];
  const groups = [...new Set([...story, ...acts.map(({ plotId }) => plotId)])].filter(Boolean);
  expect(groups.length).toBe(33 + 40);
  for (const group of groups) {
    const lines = PlotUtil.getGroudIdDialogueRef(group);
    const ids = new Set(lines.map(({ dialogueId }) => dialogueId));
    const nexts = lines.flatMap((row) =>
      row.talentPos === option ? row.optionCountList.map((entry: unknown[]) => entry[2]) : [row.next],
    );
    const ends = [...new Set(nexts.filter((next) => !ids.has(next)))];
    expect([group, lines.length > 0, ends]).toEqual([group, true, [lines.at(-1)!.dialogueId + 1]]);
    // Every line except the first must be reachable: as the next line of another line, or of an option.
    expect([...ids].slice(1).filter((id) => !nexts.includes(id))).toEqual([]);
  }
});

it("replays a level's opening scene, then its closing scene", async () => {
  await bringStory();
  const level = new MainlineMemoryLevelItem();
  level.dataSource = StageRefMgr.it.getStageRefById(103)!;
  level.event('click');
  for (const group of [1031, 1032]) {
    await driver.until(() => dialog()?.args.groupId === group);
    await driver.settle();
    await driver.tap('imgSkip');
  }
  await driver.until(() => !dialog());
  const seen = server.askedFor(CmdCode.SectionRecord).map((one) => [one.dialogGroupId, one.status, one.backSee]);
  expect(seen).toEqual(
    [1031, 1032].flatMap((group) => [
      [group, START, true],
      [group, SKIP, true],
    ]),
  );
});

it.each([
  [
    301,
    0,
    [
      [1, 6, true],
      [2, 6, true],
    ],
  ],
  [103, 0, [[1, 2, false]]],
  [101, 0, []],
  // Step 7 of a level with 6 steps: the story is over.
  [
    306,
    7,
    [
      [1, 6, true],
      [2, 6, true],
      [3, 6, true],
    ],
  ],
])('lists the replayable chapters for a player at story level %i, step %i', async (stageId, step, expected) => {
  registerProxies([MainlineProxy]);
  server.answer(CmdCode.MainGetCurrentStage, { stageId, step, chapterId: Math.floor(stageId / 100) });
  vi.spyOn(RefLoader.it, 'loadSingleRef').mockResolvedValue();
  await MainlineProxy.re.requestSceneInfo();
  expect(replayableChapters().map(({ chapter, levels, isPassed }) => [chapter, levels.length, isPassed])).toEqual(
    expected,
  );
});

it('keeps the preloaded pictures of a scene until another scene is preloaded', () => {
  const load = vi.spyOn(loader, 'load').mockImplementation(() => {});
  const [place, person] = ['bg/street-night.jpg', 'ui/kit/bust/102-smile.png'];
  const here = { bg: 'street-night', iconType: 1, icon: '102-smile' };
  DialogueRefMgr.it.setObservatoryDialogue([
    line(1, 2, here),
    line(2, 3, here),
    line(3, 0, { iconType: 2, icon: '1' }),
  ]);
  loadDialogRes(SCENE);
  expect(load.mock.calls).toEqual([person, place].map((file) => [file, { priority: 4 }]));
  const areHeld = () => [place, person].map((file) => AutoAssetMgr.it.holds.isHeld(file));
  expect(areHeld()).toEqual([true, true]);
  loadDialogRes(0);
  expect(areHeld()).toEqual([false, false]);
  load.mockRestore();
});
