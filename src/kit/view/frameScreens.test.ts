import { join } from 'node:path';
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { ItemVO } from '#data/item/ItemVO';
import { hooks } from '#engine/hooks';
import type { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { buildNode } from '#engine/scene/build';
import { nodeClasses, scriptClasses } from '#engine/scene/classes';
import type { Button } from '#engine/ui/Button';
import { registerProxies } from '#framework/facade/BaseProxy';
import { NetRefusal } from '#framework/net/NetRefusal';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import type { DrawUI } from '#ui/frame/draw';
import type { PlaceUI } from '#ui/frame/place';
import type { RankUI } from '#ui/frame/rank';
import type { TeamUI } from '#ui/frame/team';
import { exampleFillers } from '../../../tools/shot/frames/screens';
import { ClassFinder } from '../../../tools/ui/classes';
import { expandSource } from '../../../tools/ui/expandSource';
import { everyNode } from '../../../tools/ui/layout';
import { readScenes } from '../../../tools/ui/scenes';
import type { SceneSource } from '../../../tools/ui/source';
import { sampleRows } from '../cell/sampleRows';
import { showReward } from '../reward/showReward';
import { bindRankPage, type RankingData, showRankRewards } from './bindRankPage';
import { bindTeamPage, type Member } from './bindTeamPage';
import { bindLotteryPage, type LotteryOptions } from './lotteryPage';

vi.mock('../reward/showReward', () => ({ showReward: vi.fn() }));

const scenes = new Map<string, SceneSource>();
let finder: ClassFinder;
let failed: ReturnType<typeof vi.spyOn>;

beforeAll(async () => {
  registerProxies([ItemProxy]);
  await setUpViews();
  finder = await ClassFinder.read();
  for (const { name, source } of await readScenes()) scenes.set(name, source);
});

beforeEach(() => {
  vi.clearAllMocks();
  failed = vi.spyOn(hooks, 'failed').mockImplementation(() => {});
});
afterEach(() => stage.destroyChildren());

async function build<T>(source: SceneSource): Promise<Node & T> {
  const scene = expandSource(source, (name) => scenes.get(name) ?? null);
  for (const { use, cell, scripts = [] } of everyNode(scene)) {
    for (const path of [use, cell]) if (typeof path === 'string' && path) nodeClasses.add(await classOf(path));
    for (const script of scripts) scriptClasses.add(await classOf(script.use));
  }
  return stage.addChild(buildNode(scene)) as Node & T;
}

async function classOf(path: string): Promise<Record<string, any>> {
  const { name, from } = (await finder.find(path))!;
  const code = await import(join(process.cwd(), 'src', `${from.slice(1)}.ts`));
  return { [path]: code[name] };
}

const examples = await readScenes('tools/shot/frames/screens');
it.each(examples.map(({ name, source }) => [name, source] as const))(
  'example screen of the layout "%s" opens without errors',
  async (name, source) => {
    const ui = await build(source);
    exampleFillers[name]?.(ui);
    await driver.settle();
    expect(failed.mock.calls).toEqual([]);
  },
);

it('scrollable map (layout "place") fills the screen of the tallest phones', async () => {
  const height = vi.spyOn(ScreenAdapter, 'height', 'get').mockReturnValue(1668);
  const { boxPlace } = await build<PlaceUI>({ shell: 'place' });
  height.mockRestore();
  expect(boxPlace.displayHeight).toBeCloseTo(1668);
});

const won = [new ItemVO(100001, 5)];
const gift: LotteryOptions = { cost: () => [], isFree: () => true, send: async () => won };
const never = (): Promise<never> => new Promise(() => {});
const tick = (): Promise<void> => new Promise((resolve) => setTimeout(resolve));

it.each<[string, Partial<LotteryOptions>, number, number]>([
  ['shows the prizes', {}, 1, 0],
  ['shows no prizes if the server refuses the draw', { send: () => Promise.reject(new NetRefusal(7)) }, 0, 0],
  ['shows no prizes if the player cancels', { send: async () => [] }, 0, 0],
  ['shows the prizes even if the animation fails', { play: () => Promise.reject(new Error('no wheel')) }, 1, 1],
  ['skips the animation if the player has chosen so', { play: never, skip: { get: () => true, set: () => {} } }, 1, 0],
  [
    'sends no request if the draw is too expensive',
    { isFree: () => false, cost: () => [new ItemVO(100002, 9e9)] },
    0,
    0,
  ],
])('lottery page %s, then allows another draw', async (_, more, rewards, faults) => {
  const ui = await build<DrawUI>({ shell: 'draw' });
  const page = bindLotteryPage(ui, { ...gift, ...more });
  await page.draw(1);
  expect([vi.mocked(showReward).mock.calls.length, failed.mock.calls.length]).toEqual([rewards, faults]);
  expect([ui.btnOne.disabled, ui.btnTen!.disabled]).toEqual([false, false]);
});

it('lottery page shows the prizes even if it closes during the animation', async () => {
  const ui = await build<DrawUI>({ shell: 'draw' });
  const send = vi.fn(gift.send);
  const page = bindLotteryPage(ui, { ...gift, send, play: never });
  void page.draw(1);
  void page.draw(10);
  await tick();
  expect([send.mock.calls, ui.btnTen!.disabled]).toEqual([[[1]], true]);
  expect(showReward).not.toHaveBeenCalled();
  ui.destroy();
  await tick();
  expect(showReward).toHaveBeenCalledWith(won, expect.anything());
});

it('lottery page shows no prizes after it has closed if `endsWithView` is set', async () => {
  const draw = { ...gift, endsWithView: true, ended: vi.fn() };
  const left = await build<DrawUI>({ shell: 'draw' });
  void bindLotteryPage(left, { ...draw, play: never }).draw(1);
  await tick();
  left.destroy();
  await tick();
  expect([vi.mocked(showReward).mock.calls, draw.ended.mock.calls]).toEqual([[], []]);
  await bindLotteryPage(await build<DrawUI>({ shell: 'draw' }), draw).draw(1);
  expect(showReward).toHaveBeenCalledBefore(draw.ended);
});

it('lottery page counts down the draws until guaranteed prizes', async () => {
  const ui = await build<DrawUI>({ shell: 'draw', with: ['single', 'promises'] });
  let left = 5;
  const send = async () => {
    left--;
    return won;
  };
  const promises = () => ['衣裳', '凤冠'].map((name, i) => ({ name, icon: '', left: left + 10 * i }));
  await bindLotteryPage(ui, { ...gift, send, promises }).draw(1);
  await driver.settle();
  const chips = ui.listPromise!.array.map((_, i) => ui.listPromise!.getCell(i).lbLeft.text);
  expect([ui.btnTen, chips]).toEqual([undefined, ['再抽4次必得', '再抽14次必得']]);
});

it('rank page ignores late responses for other tabs', async () => {
  const ui = await build<RankUI>({ shell: 'rank', tabs: 'a,b' });
  const waiting: ((board: RankingData) => void)[] = [];
  const load = () => new Promise<RankingData>((resolve) => waiting.push(resolve));
  bindRankPage(ui, [
    { label: 'a', load },
    { label: 'b', load },
  ]);
  ui.tab!.selectedIndex = 1;
  const [first, second, , , own] = sampleRows.rankRow;
  waiting[1]!({ rows: [second!], own: own! });
  waiting[0]!({ rows: [first!, second!], own: own! });
  await tick();
  expect([ui.list.array, ui.lbLeader.text, ui.own.lbPlace.text]).toEqual([[second], '第2名 温云舒', '128']);
});

it('rank page keeps the selected guild when it reloads', async () => {
  const ui = await build<RankUI>({ shell: 'rank' });
  const rows = ['漱玉', '花信', '永安'].map((name, i) => ({
    place: i + 1,
    name,
    personality: [],
    score: 9,
    serverId: 1,
  }));
  const reload = bindRankPage(ui, [{ label: '', load: async () => ({ rows, own: null }) }]);
  await tick();
  ui.list.selectedIndex = 2;
  await reload();
  expect(ui.lbLeader.text).toBe('第3名 永安');
});

it('rank page selects the new leader after a reload, unless another row was chosen', async () => {
  const ui = await build<RankUI>({ shell: 'rank' });
  let [first, second] = sampleRows.rankRow.map((row, i) => ({ ...row, playerId: i + 1 }));
  const reload = bindRankPage(ui, [{ label: '', load: async () => ({ rows: [first!, second!], own: null }) }]);
  await tick();
  const turn = async (): Promise<string> => {
    [first, second] = [second, first];
    await reload();
    return ui.list.selectedItem!.name;
  };
  const [leader, other] = [first!.name, second!.name];
  expect([await turn(), await turn()]).toEqual([other, leader]);
  ui.list.selectedIndex = 1;
  expect(await turn()).toBe(other);
});

it('rank page retries a refused request when its tab is tapped again', async () => {
  const ui = await build<RankUI>({ shell: 'rank', tabs: 'a,b' });
  const [first, second, , , own] = sampleRows.rankRow;
  const load = vi.fn(async (): Promise<RankingData> => ({ rows: [second!], own: own! }));
  load.mockRejectedValueOnce(new NetRefusal(1001));
  bindRankPage(ui, [
    { label: 'a', load: async () => ({ rows: [first!], own: own! }) },
    { label: 'b', load },
  ]);
  await tick();
  const tap = async (): Promise<unknown> => {
    ui.tab!.items[1]!.event('click');
    await tick();
    return [ui.list.array, ui.boxOwn.visible, ui.lbLeader.text];
  };
  expect(await tap()).toEqual([[], false, '']);
  expect(await tap()).toEqual([[second], true, '第2名 温云舒']);
  await tap();
  expect(load).toHaveBeenCalledTimes(2);
});

it('rank rewards can be claimed only for the own rank, after the contest', async () => {
  const ui = await build<RankUI>({ shell: 'rank', cell: 'bandRow' });
  const bands = ['1', '2_10'].map((places) => ({ places, rewards: won }));
  const common = { bands, take: async () => {} };
  const claims = () => ui.list.array.map(({ claim }) => claim?.state);
  showRankRewards(ui.list, { ...common, own: 4, state: 'ready' });
  expect([ui.list.array[1].places, claims()]).toEqual(['第2-10名', [undefined, 'ready']]);
  showRankRewards(ui.list, { ...common, own: 4, state: 'open' });
  expect(claims()).toEqual([undefined, undefined]);
});

it('rank rewards scroll to the claimable row only once', async () => {
  const ui = await build<RankUI>({ shell: 'rank', cell: 'bandRow' });
  const bands = Array.from({ length: 30 }, (_, i) => ({ places: `${i + 1}`, rewards: won }));
  const show = () => showRankRewards(ui.list, { bands, own: 12, state: 'ready', take: async () => {} });
  show();
  expect(ui.list.startIndex).toBe(10);
  ui.list.scrollTo(0);
  show();
  expect(ui.list.startIndex).toBe(0);
});

it('team page fills the team with the best available partners', async () => {
  const ui = await build<TeamUI & { btnOK: Button }>({ shell: 'team' });
  const partner = (talentId: number, isAway = false): Member => ({
    talentId,
    isAway,
    name: `${talentId}`,
    quality: 3,
    power: talentId,
  });
  const save = vi.fn(async () => {});
  const partners = [partner(104), partner(103, true), partner(102), partner(101)];
  bindTeamPage(ui, { partners, size: 2, chosen: [101], allows: ({ isAway }) => !isAway, save });
  const tap = async (index: number): Promise<void> => {
    (ui.list.tapHandler as (member: Member) => void)(ui.list.getItem(index));
    await tick();
  };
  await tap(1);
  await tap(2);
  expect([ui.lbPower.text, ui.lbCount.text]).toEqual(['203', '2/2']);
  ui.btnCancel.event('click');
  ui.btnOK.event('click');
  expect(save).toHaveBeenCalledWith([104, 102]);
});
