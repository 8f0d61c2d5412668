import { expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { totalIncome } from '#features/business/building/world/buildings';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { gameHooks } from '#framework/hooks';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import type { DressSuitUpgradeViewUI } from '#ui/dress/suit/DressSuitUpgradeView';
import { grant } from '#world/kit/goods';
import { addPartner } from '#world/kit/partners';
import { dressCtrl } from './badges';
import { ClothingSuitRefMgr, type Suit } from './DressRefs';
import { DressSuitUtil } from './DressSuitUtil';
import { DressUtil } from './DressUtil';
import { SuitProxy } from './SuitProxy';

const [LI, SHOP] = [101, 1];
const [LANTERNS, LANTERN_SUIT] = [101, 500101];
const [THREAD, FIREWORK] = [200067, 200180];
const LEVEL_PAGE = 2;
const STAGE_PAGE = 3;

interface Street {
  readonly shops: Record<number, { level: number; workers: number }>;
}

const { player } = await startTestGame();
// Unlock all game features: the badges for clothes are hidden while the player's home is locked.
vi.spyOn(gameHooks, 'functionClosed').mockReturnValue('');
addPartner(player, LI);
await give(LANTERN_SUIT, 1);

async function give(id: number, count: number): Promise<void> {
  grant(player, [{ id, count }]);
  await driver.settle();
}
const page = (): DressSuitUpgradeViewUI => ViewMgr.it.getMediator('DressSuitUpgradeView')!.view as never;
const isLit = (): boolean => RPMgr.isShow(dressCtrl.getDressSuitBasePath());
const power = (): number => TalentProxy.re.getTalentPower(LI);

it("hides the suit badge when the player can't afford another level-up", async () => {
  await give(THREAD, 5);
  DressUtil.openDressMainView('test');
  await driver.until(() => driver.views().includes('DressMainView'));
  await driver.settle();
  await driver.tap('btnSuit');
  await driver.until(() => driver.views().includes('DressSuitUpgradeListView'));
  await driver.settle();
  await driver.tap('list/0');
  await driver.until(() => driver.views().includes('DressSuitUpgradeView'));
  await driver.settle();
  await driver.tap('img');
  await driver.until(() => driver.views().includes('ItemRewardDialog'));
  await driver.closeView('ItemRewardDialog');
  expect([page().list.selectedIndex, page().img.visible, isLit()]).toEqual([LEVEL_PAGE, false, true]);
  const before = power();
  await driver.tap('viewLv/btn');
  await driver.until(() => SuitProxy.re.getInfo(LANTERNS).level === 1);
  await driver.settle();
  expect([ItemProxy.re.getCount(THREAD), isLit()]).toEqual([0, false]);
  expect(power()).toBeGreaterThan(before);
});

it('defines a bonus for partners for each suit in the design tables', () => {
  const { it: suits } = ClothingSuitRefMgr;
  const gainsNothing = (suit: Suit): boolean =>
    !suits.getAttrRef(suit.refId) || (suits.canLevel(suit) && !suits.canStage(suit.refId));
  expect(suits.getAllRefs().filter(gainsNothing)).toEqual([]);
});

it("adds the income bonus of a suit's stage to both the shown and the paid income", async () => {
  (player.record.features.street as Street).shops[SHOP] = { level: 30, workers: 9 };
  await BuildingProxy.re.sendBuildingInfoList();
  const income = (): number[] => [FightUtil.getBuildingTotalDollarProfit(), totalIncome(player)];
  const [shown, paid] = income();
  expect(shown).toBe(paid);
  await give(FIREWORK, 2);
  await driver.tap(`list/${STAGE_PAGE}`);
  await driver.tap('viewStage/btn');
  await driver.until(() => SuitProxy.re.getInfo(LANTERNS).stage === 1);
  await driver.settle();
  expect([DressSuitUtil.getIncomeRatio(SHOP), isLit()]).toEqual([200, false]);
  const [shownNow, paidNow] = income();
  expect(shownNow).toBe(paidNow);
  expect(shownNow).toBeGreaterThan(shown!);
});

it('updates the list of bonuses when the player receives a suit', async () => {
  await driver.open('SuitPropDialog');
  await driver.settle();
  const shown = async () => [await driver.text('lblCollection'), await driver.text('listActive')];
  const before = await shown();
  const { it: suits } = ClothingSuitRefMgr;
  const missing = suits.getAllRefs().find(({ refId }) => refId !== LANTERNS)!;
  for (const piece of missing.clothingRefIds) await give(piece, 1);
  for (const [index, text] of (await shown()).entries()) expect(text).not.toBe(before[index]);
  await driver.closeView('SuitPropDialog');
});
