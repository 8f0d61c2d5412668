import { expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { pack } from '#data/ref/packedTable';
import { RefLoader } from '#data/ref/RefLoader';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { ShopRefMgr } from '#features/goods/shop/ShopRefs';
import { shopRef } from '#features/goods/shop/tables';
import type { IconEntry } from '#features/town/mainCity/icons';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { Day } from '#framework/constants';
import { eShopId, eShopRefreshType } from '#framework/enums/shops';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdTaskType, TaskState } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import type { DressShopView2UI } from '#ui/dress/DressShopView2';
import type { MainCityViewUI } from '#ui/mainCity/MainCityView';
import { grant, resolveGoods } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { DesignWorkshopProxy } from './DesignWorkshopProxy';
import { DressProxy } from './DressProxy';
import { DressSaleProxy } from './DressSaleProxy';

/** Pieces of the lantern suit. At the start, the player owns all its pieces except the lantern. */
const [HAIR, DRESS, LANTERN] = [501101, 506101, 511101];
const [LANTERN_SUIT, WORKSHOP_SUIT] = [101, 109];
const [DIAMONDS, BROCADE, THREAD, DRAWING] = [100002, 200068, 200067, 211201];
const [SHOP, DYE_WAY, TARGETS_WAY, WORKSHOP_WAY, SALE_WAY] = [6, 1329, 5014, 5020, 5025];
const [COAT, TOKEN] = [503111, 200163];
const LEVEL = 14;

const tips = vi.spyOn(UIHelper, 'showTips').mockImplementation(() => {});

const { world } = await startTestGame((world) => {
  // Start the test on the day when the clothes sale begins.
  world.clock.leap(4 * Day);
  world.events.on('created', ({ record }) => {
    record.level = LEVEL;
    Object.assign(record.items, { [HAIR]: 1, 502101: 1, [DRESS]: 1, 508101: 1 });
    Object.assign(record.items, { [DIAMONDS]: 1000, [BROCADE]: 100, [THREAD]: 100, [DRAWING]: 2 });
  });
});

async function go(way: number, view: string, item?: number): Promise<void> {
  GetWayMgr.it.pushMediatorOfId(way, undefined, undefined, item);
  await driver.sees(view);
  await driver.settle();
}

/** Closes all views above the given one, such as dialogs that present new clothes or rewards. */
async function closeAbove(view: string): Promise<void> {
  await driver.settle();
  while (driver.views().at(-1) !== view) {
    await driver.closeView(driver.views().at(-1)!);
    await driver.settle();
  }
}

it('shows icons for the dye shop and the clothes targets in the city', () => {
  const { listLeft } = ViewMgr.it.getMediator('MainCityView')!.view as MainCityViewUI;
  expect((listLeft.array as IconEntry[]).map(({ row }) => row.refId)).toEqual(
    expect.arrayContaining([DYE_WAY, TARGETS_WAY]),
  );
});

it('opens the clothes shop with the recommended piece selected', async () => {
  await driver.open('FashionCompetitionRecommendDialog', [`${LANTERN}`]);
  await driver.tap('list/0/btnAction');
  await driver.tap('listObtain/0/btnGO');
  await driver.sees('DressShopView2');
  await driver.settle();
  const { panel } = ViewMgr.it.getMediator('DressShopView2')!.view as DressShopView2UI;
  expect([panel.txtName.text, DressProxy.re.getAllOwnedSuitNum()]).toEqual(['兔儿灯', 0]);
  await driver.tap('btnBuy');
  await driver.settle();
  await driver.tap('btnConfirm');
  await driver.until(() => ItemProxy.re.getCount(LANTERN) === 1);
  await closeAbove('DressShopView2');
  expect(ItemProxy.re.getCount(DIAMONDS)).toBe(960);
  expect(DressProxy.re.getMyClothes().map(({ refId }) => refId)).toContain(LANTERN);
  expect([DressProxy.re.isGetSuit(LANTERN_SUIT), panel.txtOwned.text]).toEqual([true, '拥有:1']);
  // Buying a second copy of a piece requires a confirmation.
  await driver.tap('btnBuy');
  await driver.settle();
  expect(driver.views().at(-1)).toBe('DressConfirmBuyClothesView');
  await driver.closeView('DressConfirmBuyClothesView');
  // The selected piece stays selected when the shop's goods are reloaded.
  await driver.tap('shelf/listType/0');
  const inFront = panel.txtName.text;
  await ShopProxy.re.requestShopInfo(SHOP);
  expect(panel.txtName.text).toBe(inFront);
  // If the shop is opened again for a certain piece, it selects that piece.
  await driver.open('DressShopView2', [SHOP, '', LANTERN]);
  await driver.settle();
  expect(panel.txtName.text).toBe('兔儿灯');
  await driver.closeView('DressShopView2');
  expect(DressProxy.re.viewType).toBe('');
  // The dialog that led the player to the shop now offers to put on the purchased piece.
  expect(await driver.text('list/0/btnAction')).toBe('穿上');
  await driver.closeView('FashionCompetitionRecommendDialog');
});

it('keeps the goods of the dye shop until the player refreshes them', async () => {
  await go(DYE_WAY, 'ColouredGlazeView');
  const { shelf, boxRefresh } = ViewMgr.it.getMediator('ColouredGlazeView')!.view;
  const onShow = (): number[] => shelf.list.array.map((goods) => (goods as { shopItemId: number }).shopItemId);
  const before = onShow();
  expect(before).toHaveLength(8);
  await ShopProxy.re.requestShopInfo(SHOP);
  await driver.settle();
  expect(onShow()).toEqual(before);
  // `refreshInfo` can be null until the player refreshes the goods for the first time.
  const dyes = ShopProxy.re.getShopExchangeVO(eShopId.ColouredGlaze);
  dyes.setCmdShopInfo({ item: [...dyes.getItems()], refreshInfo: null });
  boxRefresh.update();
  expect(boxRefresh.labNum.text).toBe('1/1');
  await driver.tap('btnRefresh');
  await driver.settle();
  expect([ItemProxy.re.getCount(DIAMONDS), boxRefresh.labNum.text]).toEqual([960, '5/5']);
  await driver.tap('btnBuy');
  await driver.settle();
  await driver.tap('btnExchange');
  await closeAbove('ColouredGlazeView');
  expect(ItemProxy.re.getCount(BROCADE)).toBeLessThan(100);
  await driver.tap('btnBuy');
  expect(tips).toHaveBeenLastCalledWith('这件已经在衣橱里了');
  await driver.closeView('ColouredGlazeView');
});

it('refreshes the dye shop daily even if the shop table lacks its refresh rules', () => {
  const rows = RefLoader.it.rows(shopRef);
  const all = Object.keys(shopRef.columns);
  const bring = (names: readonly string[]): void => RefLoader.it.put({ [shopRef.name]: pack(names, rows) });
  bring(all.filter((name) => !['type', 'refreshTimes', 'refreshCostSort'].includes(name)));
  expect(ShopRefMgr.it.getShopRefById(eShopId.ColouredGlaze)).toMatchObject({
    type: eShopRefreshType.Random,
    refreshTimes: '0',
    refreshCostSort: '7',
  });
  expect(ShopRefMgr.it.getShopRefById(SHOP)?.type).toBe(0);
  bring(all);
});

it('lets the player make the pieces of a workshop suit only in order', async () => {
  await go(WORKSHOP_WAY, 'DesignWorkshopView');
  await driver.tap('list/0');
  await driver.sees('DesignWorkshopMakeView');
  await driver.settle();
  await driver.tap('list/1');
  expect(await driver.text('txtLock')).toBe('先做好「少东鸭舌帽」');
  await driver.tap('list/0');
  await driver.tap('btnMake');
  await closeAbove('DesignWorkshopMakeView');
  expect(DesignWorkshopProxy.re.getInfoById(WORKSHOP_SUIT)?.makeRefIds).toEqual([10901]);
  expect([await driver.text('txtProgress'), await driver.text('panel/txtName')]).toEqual(['1/5', '系带皮鞋']);
  expect(DressProxy.re.getMyClothes().map(({ refId }) => refId)).toContain(502109);
  await driver.closeView('DesignWorkshopMakeView');
  await driver.closeView('DesignWorkshopView');
});

it('closes the view of the clothes targets after the last reward is claimed', async () => {
  await go(TARGETS_WAY, 'ClothesTargetView');
  const [player] = world.online();
  const ready = (): number =>
    TaskProxy.re.getTaskInfoList(CmdTaskType.clothesTarget).filter(({ state }) => state === TaskState.Achieved).length;
  // A completed task moves to another position in the list. If the task was selected, it must stay selected.
  const wanted = await driver.text('txtDesc');
  recordAction(player!, 'outfit', 1000);
  await driver.until(() => ready() === 1);
  expect([await driver.text('txtDesc'), await driver.text('btnAction')]).toEqual([wanted, '领取']);
  for (const what of ['talentLevel', 'buy', 'clothes'] as const) recordAction(player!, what, 1000);
  await driver.until(() => ready() === 5);
  for (let left = 4; left >= 0; left--) {
    await driver.tap('btnAction');
    await driver.until(() => ready() === left);
    if (left > 0) await closeAbove('ClothesTargetView');
  }
  await driver.settle();
  expect(driver.views()).not.toContain('ClothesTargetView');
  expect([506112, 512112].map((piece) => ItemProxy.re.getCount(piece))).toEqual([1, 1]);
});

it('sells a piece of clothing for sale tokens', async () => {
  await go(SALE_WAY, 'DressSale');
  await driver.until(() => ItemProxy.re.getCount(TOKEN) === 10);
  const { cost } = ViewMgr.it.getMediator('DressSale')!.view;
  expect([cost.visible, DressSaleProxy.re.isSeen]).toEqual([true, true]);
  await driver.tap('btnBuy');
  await driver.until(() => ItemProxy.re.getCount(COAT) === 1);
  await closeAbove('DressSale');
  expect([cost.visible, DressSaleProxy.re.getCount()]).toEqual([false, 1]);
  // The view announces a gift for the fifth purchase. It hides this hint if too few unowned pieces are left to earn the
  // gift.
  expect(await driver.text('txtCount')).toContain('再买4件');
  const { goods } = DressSaleProxy.re.info!;
  const [player] = world.online();
  grant(
    player!,
    goods.slice(1, 6).flatMap(({ reward }) => resolveGoods(reward)),
  );
  await closeAbove('DressSale');
  expect(await driver.text('txtCount')).toBe('');
  world.clock.leap(7 * Day);
  await driver.until(() => !driver.views().includes('DressSale'));
  expect(DressSaleProxy.re.info).toBeNull();
});
