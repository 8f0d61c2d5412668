import { expect, it, vi } from 'vitest';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { shopClothes } from '#features/wardrobe/dress/view/shop/shopClothes';
import { eShopId } from '#framework/enums/shops';
import { gameHooks } from '#framework/hooks';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { suitRows } from '#world/kit/clothes';
import { grant, ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { DreamRefMgr } from './DreamRefMgr';
import { selectShownSuits } from './DreamRules';
import type { DreamShop } from './view/DreamShop';

const BROCADE = 200068;
const [RAIN, FIREFLIES, FROST, PEACOCK] = [105, 106, 107, 108];

const { player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 2);
  setStartLevel(world, 12);
});

const row = (sort: number, suitIdNum: number) => ({ sort, suitIdNum, shopItems: '' });
it.each([
  ['unlocked suits before locked ones', [row(5, 9), row(50, 0)], 1, [], [50, 5]],
  ['at most two locked suits', [row(1, 1), row(2, 2), row(3, 3), row(4, 4)], 0, [], [1, 2]],
  ['no complete suits', [row(1, 0), row(2, 1), row(3, 2), row(4, 3)], 1, [1, 3], [2, 4]],
  ['only the last suit if all suits are complete', [row(1, 0), row(2, 1)], 2, [1, 2], [2]],
  ['no suits if the collection is empty', [], 0, [], []],
])('selects the suits that the shop lists: %s', (_, all, have, full: readonly number[], shown) => {
  expect(selectShownSuits(all, have, ({ sort }) => full.includes(sort)).map(({ sort }) => sort)).toEqual(shown);
});

it('lists the next suit once the player owns all pieces of the first one', async () => {
  const [first, ...others] = suitRows.get(RAIN)!.clothingRefIds;
  grant(player, [{ id: BROCADE, count: 99 }, ...others.slice(1).map((id) => ({ id, count: 1 }))]);
  await driver.open('DyRankActivityNewView', { page: 'DreamMainView' });
  const shop = (): DreamShop => ViewMgr.it.getMediator('DreamMainView')?.ui.shop as DreamShop;
  await driver.until(() => shop()?.panelSuit.length > 0);
  const tabs = (): number[] => shop().panelSuit.array.map(({ suitId }) => suitId);
  expect([tabs(), DreamRefMgr.it.purNum(RAIN)]).toEqual([[RAIN, FIREFLIES, FROST], 3]);
  const { listContent } = shop();
  expect(listContent.selectedItem!.refId).toBe(first);
  // Select each of these pieces, then give the player another item: the selection must not change.
  for (const [at, piece] of others.slice(0, 2).entries()) {
    listContent.selectedIndex = at + 1;
    grant(player, [{ id: BROCADE, count: 1 }]);
    await driver.settle();
    expect(listContent.selectedItem!.refId).toBe(piece);
  }
  listContent.selectedIndex = 0;

  ShopProxy.re.requestShopPurchaseItem(eShopId.ColouredGlaze, 22101);
  await driver.until(() => shop().listContent.selectedItem?.refId === others[0]);
  expect([tabs()[0], ownedCount(player, BROCADE), DreamRefMgr.it.purNum(RAIN)]).toEqual([RAIN, 92, 4]);

  const tip = vi.spyOn(gameHooks, 'showTips');
  ShopProxy.re.requestShopPurchaseItem(eShopId.ColouredGlaze, 22102);
  await driver.until(() => tabs().join() === [FIREFLIES, FROST, PEACOCK].join());
  expect(DreamRefMgr.it.getHaveSuitNum()).toBe(1);
  expect(tip).not.toHaveBeenCalled();
});

it("excludes pieces of the suit collection from the dye workshop's random goods", async () => {
  await ShopProxy.re.requestShopInfo(eShopId.ColouredGlaze);
  const line = shopClothes(eShopId.ColouredGlaze).map(({ shopItemId }) => shopItemId);
  expect(line).toHaveLength(8);
  expect(line.filter(DreamRefMgr.it.isCollected)).toEqual([]);
});
