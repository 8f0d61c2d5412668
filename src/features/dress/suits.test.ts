import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { hooks } from '#engine/hooks';
import { gameHooks } from '#framework/hooks';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { DressSuitUpgradeViewUI } from '#ui/dress/suit/DressSuitUpgradeView';
import { enter } from '../../../tests/driver/enter';
import { startClient } from '../../../tests/driver/game';
import { driver } from '../../../tests/driver/headless';
import { totalIncome } from '../../../world/features/buildings';
import { grant } from '../../../world/kit/goods';
import { join } from '../../../world/kit/partners';
import type { Player } from '../../../world/Player';
import { startWorld, type World } from '../../../world/world';
import { BuildingProxy } from '../building/BuildingProxy';
import { FightUtil } from '../fight/FightUtil';
import { TalentProxy } from '../talent/TalentProxy';
import { dressCtrl } from './badges';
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

let world: World;
let player: Player;
const failures: unknown[] = [];

beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  world = await startWorld({ port: 0 });
  await startClient(world);
  hooks.failed = (error) => void failures.push(error);
  await enter(driver);
  await driver.until(() => driver.views().join() === 'MainCityView');
  // The home, where the badges of clothes hang, opens later.
  vi.spyOn(gameHooks, 'functionClosed').mockReturnValue('');
  [player] = [...world.online()] as [Player];
  join(player, LI);
  await give(LANTERN_SUIT, 1);
});
afterAll(() => world.close());

async function give(id: number, count: number): Promise<void> {
  grant(player, [{ id, count }]);
  await driver.settle();
}
const page = (): DressSuitUpgradeViewUI => ViewMgr.it.getMediator('DressSuitUpgradeView')!.view as never;
const isLit = (): boolean => RPMgr.isShow(dressCtrl.getDressSuitBasePath());
const power = (): number => TalentProxy.re.getTalentPower(LI);

it('leads from the dressing room to a suit, and lets its badge go out with the last step that she could pay', async () => {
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

it('shows and pays more income for the skill of a stage', async () => {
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
  expect([DressSuitUtil.getIncomeRatio(SHOP), isLit()]).toEqual([100, false]);
  const [shownNow, paidNow] = income();
  expect(shownNow).toBe(paidNow);
  expect(shownNow).toBeGreaterThan(shown!);
  expect(failures).toEqual([]);
});
