import { expect, it, vi } from 'vitest';
import { ItemVO } from '#data/item/ItemVO';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { call } from '#engine/Handler';
import { loader } from '#engine/load/Loader';
import { SkeletonFile } from '#engine/skeleton/SkeletonFile';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { ItemRewardDialog } from '#kit/reward/ItemRewardDialog';
import { UIHelper } from '#kit/UIHelper';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdCode } from '#protocol/codes';
import { CmdClothingStageBattleInfo, CmdItemType } from '#protocol/net';
import { logInAgain } from '#tests/driver/enter';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import type { DressMainViewUI } from '#ui/dress/DressMainView';
import type { DressResultViewUI } from '#ui/dress/DressResultView';
import type { DressModelBox } from './DressModelBox';
import { DressProxy } from './DressProxy';
import { DressType, DressUtil, DressViewType } from './DressUtil';
import { dressHooks } from './hooks';
import { dressFeature } from './index';
import { runContest } from './runContest';
import { holdSampleContest } from './samples';

const FIRST = [501012, 506012, 508012];
const LANTERN_DRESS = 506101;
const MONEY = 100001;
const [CLOTHES_SHOP, LANTERN_GOODS] = [6, 6003];
const [TEA_PARTY, EARRINGS] = [700202, 509206];
const ROOM = 'DressMainView';

const tips = vi.spyOn(UIHelper, 'showTips').mockImplementation(() => {});

const { player } = await startTestGame();

const room = (): DressMainViewUI => ViewMgr.it.getMediator(ROOM)!.view as DressMainViewUI;
const figure = (): DressModelBox => room().boxAvatar.children[0] as DressModelBox;
const wear = (...pieces: number[]): void => {
  for (const piece of pieces) room().viewClothes.selected([piece]);
};
const dressing = async (): Promise<void> => {
  await driver.until(() => !!ViewMgr.it.getMediator(ROOM)?.isGuideReady);
  await driver.settle();
};

/** Enters a contest with these clothes, and closes the verdict. Returns whether the player won. */
async function compete(...pieces: number[]): Promise<boolean | null> {
  // Reset the story to its first contest, since a finished contest can't be repeated.
  Object.assign(player.record.features.story!, { stage: 104 });
  const result = holdSampleContest();
  await dressing();
  wear(...pieces);
  await driver.tap('btnSave');
  await driver.until(() => driver.views().includes('DressResultView'));
  await driver.advance(15_000);
  await driver.tap('btnNext');
  return result;
}

it('wins a contest only in clothes that match its requirements', async () => {
  expect(await compete(...FIRST)).toBe(false);
  expect(ShopProxy.re.requestShopPurchaseItem(CLOTHES_SHOP, LANTERN_GOODS)).toBe(true);
  // After the purchase, dialogs present the new piece, its suit, and the list of purchased items.
  for (const view of ['DressDetailView', 'DressClothingSuitDialog', 'ItemRewardDialog']) {
    await driver.until(() => driver.views().includes(view));
    await driver.closeView(view);
  }
  expect(await compete(501012, LANTERN_DRESS, 508012)).toBe(true);
  await driver.until(() => driver.views().join() === 'MainCityView');
  // The shop also sells a shirt with a higher score, but the player would have to take off the dress.
  expect(DressUtil.getBestBuy(TEA_PARTY)?.refId).toBe(EARRINGS);
});

it('shows the contest score even if the animations fail to load', async () => {
  const real = loader.load.bind(loader);
  const blocked = vi.spyOn(loader, 'load').mockImplementation((wanted, options, done) => {
    if (!`${wanted}`.includes('dress/score')) real(wanted, options, done);
    else call(done, Array.isArray(wanted) ? false : null);
  });
  expect(await compete(...FIRST)).toBe(false);
  expect(blocked.mock.calls.filter(([wanted]) => Array.isArray(wanted) && `${wanted}`.includes('juqi1')).length).toBe(
    4,
  );
  blocked.mockRestore();
});

it('skips the animation of the contest verdict when the player taps', async () => {
  const look = { clothingRefId: FIRST };
  const info = new CmdClothingStageBattleInfo({ star: 1, scoreInfo: [{ styleRefId: 1, score: 700 }], look });
  const show = async (): Promise<DressResultViewUI> => {
    await driver.open('DressResultView', [700201, info]);
    return ViewMgr.it.getMediator('DressResultView')!.view as DressResultViewUI;
  };
  const shown = await show();
  const { viewDetail, boxUI } = shown;
  const { x } = viewDetail.txtScore0;
  await driver.until(() => viewDetail.alpha > 0);
  shown.event('click');
  expect([viewDetail.alpha, boxUI.visible]).toEqual([1, true]);
  await driver.advance(600);
  expect(viewDetail.txtScore0.x).toBe(x);
  await driver.closeView('DressResultView');

  vi.spyOn(dressHooks, 'playsContestItself').mockReturnValueOnce(true);
  const played = await show();
  await driver.until(() => played.itemScore0.visible);
  played.event('click');
  await driver.until(() => driver.views().join() === 'MainCityView');
});

it('lets the player try another outfit if the contest refuses the first one', async () => {
  const result = runContest({ type: DressType.Level, from: 'test', stage: 700201 }, async () => false);
  await dressing();
  await driver.tap('btnSave');
  expect(tips).toHaveBeenLastCalledWith('先穿好衣裳再出门吧');
  wear(...FIRST);
  await driver.tap('btnSave');
  await driver.settle();
  expect([driver.views().at(-1), room().btnSave.disabled]).toEqual([ROOM, false]);
  ViewMgr.it.popByName(ROOM);
  expect(await result).toBeNull();
});

it('closes the open dressing room before opening it for another purpose', async () => {
  const purpose = (): readonly [target: boolean, plans: boolean, button: string] => {
    const { viewTarget, viewPlan, btnSave } = room();
    return [viewTarget.visible, viewPlan.visible, btnSave.label];
  };
  DressUtil.openDressMainView('test');
  await dressing();
  await driver.open('DressWardrobeView');
  const result = runContest({ type: DressType.Level, from: 'test', stage: 700201 }, async () => false);
  await dressing();
  expect(purpose()).toEqual([true, false, '参加比试']);
  DressUtil.openDressMainView('test');
  await dressing();
  expect([await result, purpose()]).toEqual([null, [false, true, '保存']]);
  for (const view of [ROOM, 'DressWardrobeView']) await driver.closeView(view);
});

it('unloads an animation that arrives after the contest verdict was closed', async () => {
  const { fetch } = loader.requests;
  let come = (): void => {};
  const slow = vi.spyOn(loader.requests, 'fetch').mockImplementation(async (url) => {
    if (url.includes('juqi1')) await new Promise<void>((done) => (come = done));
    return fetch(url);
  });
  loader.clear('ani/dress/score/juqi1.ani');
  void driver.open('DressResultView');
  await vi.waitFor(() => expect(driver.views()).toContain('DressResultView'));
  ViewMgr.it.popByName('DressResultView');
  come();
  slow.mockRestore();
  await driver.settle();
  expect(loader.get('ani/dress/score/juqi1.ani')).toBeNull();
});

it('saves the clothes that the player selected last', async () => {
  DressUtil.openDressMainView('test');
  await dressing();
  for (let i = 0; i < 20; i++) wear(i % 2 ? LANTERN_DRESS : 506012);
  await driver.settle();
  expect(figure().skeleton.parts).toContain(`dress/newClothes/${LANTERN_DRESS}/sk.txt`);
  expect(figure().skeleton.parts).toHaveLength(3);
  await driver.tap('btnClose');
  expect(driver.views()).toEqual(['MainCityView', ROOM, 'CommonAlertDialog']);
  await driver.closeView('CommonAlertDialog');
  await driver.tap('btnSave');
  await driver.until(() => DressProxy.re.getDressClothes().includes(LANTERN_DRESS));
  await driver.tap('btnClose');
  await driver.until(() => driver.views().join() === 'MainCityView');
  const { clothingInfo } = await PlayerProxy.re.requestPlayerMansionInfo();
  const outfit = [501012, 508012, LANTERN_DRESS];
  expect(clothingInfo?.look?.clothingRefId).toEqual(outfit);
  GameMgr.it.forceExitGame();
  await driver.settle();
  expect(DressProxy.re.getDressClothes()).toEqual([]);
  await logInAgain(driver);
  await driver.until(() => driver.views().join() === 'MainCityView');
  expect(DressProxy.re.getDressClothes()).toEqual(outfit);
});

it('keeps clothes that the player put on before the saved outfit was loaded', async () => {
  const asked = vi.spyOn(DressProxy.re, 'requestClothingInfo').mockResolvedValueOnce(undefined as never);
  await driver.open(ROOM, [DressType.Normal]);
  wear(506012);
  asked.mockRestore();
  await DressProxy.re.requestClothingInfo();
  await driver.settle();
  expect(figure().skeleton.parts).toHaveLength(3);
  expect(figure().skeleton.parts).toContain('dress/newClothes/506012/sk.txt');
  ViewMgr.it.popByName(ROOM);
});

it('removes the "new" mark of clothes when the player selects another type', async () => {
  player.tell(CmdCode.NewClothingBc, { clothing: [LANTERN_DRESS] });
  await driver.until(() => DressProxy.re.checkIsNewClothes(LANTERN_DRESS));
  DressUtil.openDressMainView('test');
  await dressing();
  await driver.tap('listType/1');
  expect(DressProxy.re.checkIsNewClothes(LANTERN_DRESS)).toBe(true);
  await driver.tap('listType/0');
  expect(DressProxy.re.checkIsNewClothes(LANTERN_DRESS)).toBe(false);
  ViewMgr.it.popByName(ROOM);
});

it("limits the length of a saved outfit's name", async () => {
  DressUtil.openDressMainView('test');
  await dressing();
  const { txtName } = room().viewPlan;
  const name = async (typed: string): Promise<string | undefined> => {
    txtName.text = typed;
    txtName.event('blur');
    await driver.settle();
    return DressProxy.re.getCollocationPlan()[0]?.name;
  };
  await name(' 灯会 ');
  await driver.until(() => DressProxy.re.getCollocationPlan()[0]?.name === ' 灯会 ');
  expect(await name('上元灯会夜游园')).toBe(' 灯会 ');
  expect(tips.mock.lastCall![0]).toContain('12');
  // If a view opens while the player is typing a name, the unfinished name must not be saved.
  txtName.focus = true;
  txtName.text = '上元';
  await driver.open('DressPlanView', () => {});
  expect([txtName.focus, txtName.text]).toEqual([false, '上元']);
  await driver.closeView('DressPlanView');
  await driver.settle();
  expect(DressProxy.re.getCollocationPlan()[0]!.name).toBe(' 灯会 ');
  txtName.focus = true;
  txtName.focus = false;
  await driver.until(() => DressProxy.re.getCollocationPlan()[0]!.name === '上元');
  ViewMgr.it.popByName(ROOM);
});

it('asks for confirmation before replacing an entry in the fashion competition', async () => {
  vi.spyOn(dressHooks, 'competitionEntry').mockReturnValue(FIRST);
  const sent: number[][] = [];
  const result = runContest({ type: DressType.Fc, from: 'test', extra: 1 }, async (clothes) => {
    sent.push(clothes);
    return null;
  });
  await dressing();
  await driver.tap('btnSave');
  expect([tips.mock.lastCall, sent]).toEqual([['还是原来那一身呢'], []]);
  wear(LANTERN_DRESS);
  await driver.tap('btnSave');
  await driver.tap('btnConfirm');
  expect([await result, sent]).toEqual([null, [[501012, 508012, LANTERN_DRESS]]]);
});

it('shows each new suit once when the player skips the pieces won in a lottery', async () => {
  vi.spyOn(dressHooks, 'isFromTen').mockReturnValue(true);
  const [told, ...others] = [502101, 506101, 506102, 508102];
  const drawn = [told!, ...others].map((itemRefId) => ({ itemRefId }));
  await driver.open('DressDetailView', [others[0]!, DressViewType.WishTree, null, [told!], drawn]);
  await driver.tap('btnSkip');
  await driver.sees('DressClothingSuitDialog');
  expect(await driver.text('lblDesc')).toContain('白茶书院');
  await driver.closeView('DressClothingSuitDialog');
  await driver.settle();
  expect(driver.views()).toEqual(['MainCityView']);
});

it('shows the suit dialog once if a reward contains several pieces of a suit', async () => {
  const pieces = DressUtil.getClothesRefById([504102, 505102, 508102]);
  UIHelper.showRewardView(
    pieces.map(({ refId }) => Object.assign(new ItemVO(refId, 1), { itemType: CmdItemType.clothing })),
  );
  const seen: string[] = [];
  await driver.until(() => driver.views().length > 1);
  for (let top = driver.views().at(-1)!; top !== 'MainCityView'; top = driver.views().at(-1)!) {
    seen.push(top);
    await driver.closeView(top);
    await driver.settle();
  }
  expect(seen).toEqual([...pieces.map(() => 'DressDetailView'), 'DressClothingSuitDialog', 'ItemRewardDialog']);
});

it('shows two rewards in one dialog if both arrive before the dialog opens', async () => {
  const clothes = (id: number): ItemVO => Object.assign(new ItemVO(id, 1), { itemType: CmdItemType.clothing });
  const seen: string[] = [];
  UIHelper.showRewardView([clothes(502101), new ItemVO(MONEY, 5)], () => seen.push('first'));
  UIHelper.showRewardView([clothes(508102)], () => seen.push('second'));
  await driver.until(() => driver.views().includes('DressDetailView'));
  await driver.closeView('DressDetailView');
  await driver.until(() => driver.views().includes('ItemRewardDialog'));
  const { array } = (ViewMgr.it.getMediator('ItemRewardDialog') as ItemRewardDialog).ui.listItem;
  expect(array.map((item) => item?.itemRefId).sort()).toEqual([MONEY, 502101, 508102]);
  await driver.closeView('ItemRewardDialog');
  await driver.settle();
  expect(seen.sort()).toEqual(['first', 'second']);
});

it("finishes the login without waiting for the player's figure to load", async () => {
  const figures = vi.spyOn(SkeletonFile, 'load').mockImplementation(() => {});
  const answered = vi.fn();
  void dressFeature.login![CmdCode.ClothingInfo]!.send().then(answered);
  await driver.settle();
  expect(figures).toHaveBeenCalled();
  expect(answered).toHaveBeenCalledTimes(1);
  figures.mockRestore();
});
