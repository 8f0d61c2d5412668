import { expect, it, vi } from 'vitest';
import { ItemUtils } from '#data/item/ItemUtils';
import { Global } from '#framework/util/Global';
import { LayerMgr } from '#framework/view/LayerMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { whenOnStreet } from '#platform/notice/whenOnStreet';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { grant, MONEY, ownedCount } from '#world/kit/goods';
import { setStartLevel } from '#world/testing/past';
import { type CelebrationRow, celebrationPayRange } from './MarketingRules';
import { BuildingMarketView } from './view/BuildingMarketView';

const POINTS = 100009;

const { player } = await startTestGame((world) => setStartLevel(world, 15));

const row = (refId: number, targetVipLevel: number, rewardMinute: number): CelebrationRow => ({
  refId,
  targetVipLevel,
  rewardMinute,
  scoreRange: '100,130',
});

it.each([
  ['VIP 0 gets only the first celebration', 0, [2000, 2600]],
  ['VIP 5 can get three celebrations', 5, [1000, 3900]],
])('estimates the lowest and highest payout of a celebration: %s', (_, vip, promised) => {
  expect(celebrationPayRange([row(1, 3, 20), row(2, 4, 10), row(3, 5, 30), row(4, 6, 90)], vip, 100)).toEqual(promised);
});

/** Position, scale and width of each node on the street, to check that the fireworks restore them. */
const streetLayout = () =>
  ViewMgr.it
    .getMediator('MainHallView')!
    .ui.boxContent.children.map(({ x, y, scaleX, width }) => [x, y, scaleX, width]);

it.each([
  ['when the fireworks end', false],
  ['when the player skips the fireworks', true],
])('pays the reward of a celebration %s', async (_, isSkipped) => {
  const before = streetLayout();
  const money = ownedCount(player, MONEY);
  const points = ownedCount(player, POINTS);
  grant(player, [{ id: POINTS, count: 100 }]);
  await driver.until(() => ItemUtils.getResItemNum(POINTS) === points + 100);
  await driver.open('ActivityDialog');
  const offer = vi.fn();
  whenOnStreet(offer);
  await driver.tap('btnActivity');
  await driver.until(() => Global.isPlayingFire);
  expect(driver.views()).not.toContain('ItemRewardDialog');
  if (isSkipped) await driver.tap('imgSkip');
  await driver.sees('ItemRewardDialog');
  expect(offer).not.toHaveBeenCalled();
  await driver.closeView('ItemRewardDialog');
  await driver.until(() => offer.mock.calls.length > 0);
  expect([Global.isPlayingFire, streetLayout()]).toEqual([false, before]);
  expect(ownedCount(player, POINTS)).toBe(points);
  expect(ownedCount(player, MONEY)).toBeGreaterThan(money);
});

it('stops the fireworks when the city view closes', async () => {
  grant(player, [{ id: POINTS, count: 100 }]);
  await driver.until(() => ItemUtils.getResItemNum(POINTS) >= 100);
  await driver.open('ActivityDialog');
  await driver.tap('btnActivity');
  const { uiLayer } = LayerMgr.it;
  const isLit = () => uiLayer.children.some((child) => child instanceof BuildingMarketView);
  await driver.until(isLit);
  const { boxBuilding1: shop, boxContent } = ViewMgr.it.getMediator('MainHallView')!.ui;
  // The shops move in front of the dark overlay only after the big firework.
  expect(shop.parent).toBe(boxContent);
  await driver.until(() => shop.parent !== boxContent);
  await driver.closeView('MainCityView');
  await driver.settle();
  expect([Global.isPlayingFire, isLit(), shop.destroyed]).toEqual([false, false, true]);
});
