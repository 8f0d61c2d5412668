import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { ShopItemRefMgr } from '#features/goods/shop/ShopRefs';
import { eShopId } from '#framework/enums/shops';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import { HOUR } from '#world/Clock';
import { deduct, grant, ownedCount } from '#world/kit/goods';
import { botsOf } from '#world/kit/people';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { FarmProxy } from './FarmProxy';
import type { FarmOtherView } from './view/FarmOtherView';
import type { FarmView } from './view/FarmView';

const [TICKET, FERTILIZER] = [200050, 212506];
const SEEDS = [212501, 212502, 212503, 212504];
const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world);
  setStartLevel(world, 28);
});
const { re } = FarmProxy;
const farm = () => (ViewMgr.it.getMediator('FarmView') as FarmView).ui;
const top = (): string | undefined => driver.views().at(-1);

it('plants the chosen seed on the tapped plot', async () => {
  await driver.until(() => RPMgr.isShow(re.getPlantRPPath()));
  await driver.open('FarmView');
  await driver.settle();
  await driver.tap('field/v2');
  expect([re.select, farm().boxSelect.visible, farm().imgMarker.x]).toEqual([2, true, 250]);
  await driver.tap('listItem/1');
  await waitForText('field/v2/lbSeedName', '茶苗');
  expect([re.select, farm().field.v2.boxTime.visible]).toEqual([0, true]);
  // Choose a fertilizer for the growing plant. The shop opens, because the player has no fertilizer.
  await driver.tap('imgFertilize');
  expect([re.select, farm().imgMarker.x]).toEqual([2, 400]);
  await driver.tap('listItem/1');
  await driver.sees('ShopExchangeView');
  await driver.closeView('ShopExchangeView');
});

it('shows the harvest badge when a plant ripens while the farm view is closed', async () => {
  await driver.closeView('FarmView');
  expect(RPMgr.isShow(re.getRewardRPPath())).toBe(false);
  world.clock.leap(HOUR);
  await driver.until(() => RPMgr.isShow(re.getRewardRPPath()));
  expect(RPMgr.isShow(re.getRPPath())).toBe(true);
});

it('harvests a ripe plot only once if the player taps repeatedly', async () => {
  await driver.open('FarmView');
  await driver.settle();
  // The player can already harvest all plots at once, so the view doesn't show the VIP level that unlocks this.
  expect(farm().boxUnlock.children).toHaveLength(0);
  await driver.tap('field/v2');
  expect(re.select).toBe(0);
  const { boxReward } = farm().field.v2;
  for (let taps = 0; taps < 3; taps++) boxReward.event('click');
  await closeRewardDialog();
  expect([ownedCount(player, TICKET), farm().field.v2.boxReward.visible]).toEqual([8, false]);
  expect(RPMgr.isShow(re.getRewardRPPath())).toBe(false);
});

it('unlocks the next plot after the player has confirmed the price', async () => {
  grant(player, [
    { id: TICKET, count: 100 },
    { id: FERTILIZER, count: 1 },
  ]);
  await driver.settle();
  await driver.tap('field/v5/imgUnlock');
  await driver.tap('field/v6/imgUnlock');
  expect(top()).toBe('FarmView');
  await driver.tap('field/v4/imgUnlock');
  await driver.tap('CommonAlertDialog/btnConfirm');
  await driver.until(() => re.farmLands.has(4));
  expect([ownedCount(player, TICKET), re.nextUnlock()]).toEqual([78, 5]);
});

it('gives free seeds in the farm shop to a player without seeds and tickets', async () => {
  deduct(
    player,
    [TICKET, ...SEEDS].map((id) => ({ id, count: ownedCount(player, id) })),
  );
  await driver.until(() => RPMgr.isShow(re.getShopRPPath()));
  await driver.tap('btnShop');
  await driver.tap('listFixed/0/btnExchange');
  await driver.until(() => ownedCount(player, SEEDS[0]!) === 3);
  await driver.until(() => !RPMgr.isShow(re.getShopRPPath()));
  await driver.closeView('ShopExchangeView');
});

it("shows the farm shop's badge only while goods marked for a badge are on offer", async () => {
  const row = ShopItemRefMgr.it.getShopItemRefById(21005)!;
  const marked = vi.spyOn(ShopItemRefMgr.it, 'getShopItemRefById').mockReturnValue({ ...row, showRP: 1 });
  await driver.until(() => RPMgr.isShow(re.getShopRPPath()));
  ShopProxy.re.getShopExchangeVO(eShopId.FarmShop).setCmdShopInfo({ item: [], refreshInfo: null });
  await driver.until(() => !RPMgr.isShow(re.getShopRPPath()));
  marked.mockRestore();
});

it("shows a bot's farm as read-only", async () => {
  const own = re.farmLands.all;
  await driver.open('FarmOtherView', botsOf(player)[0]!.id);
  await driver.settle();
  const { field } = (ViewMgr.it.getMediator('FarmOtherView') as FarmOtherView).ui;
  expect(field.blocks.every(([, block]) => !block.mouseEnabled && block.lbSeedName.text !== '')).toBe(true);
  expect(re.farmLands.all).toEqual(own);
});
