import { expect, it } from 'vitest';
import { syncServerTime } from '#framework/time/syncServerTime';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame } from '#tests/driver/play';
import { MINUTE } from '#world/Clock';
import { grant, MONEY } from '#world/kit/goods';
import { setStartLevel } from '#world/testing/past';
import { BuildingProxy } from '../BuildingProxy';

const { player, world } = await startTestGame((world) => setStartLevel(world, 15));
const { re } = BuildingProxy;

async function openOffer(): Promise<void> {
  world.clock.leap(5 * MINUTE);
  await syncServerTime();
  await re.sendBuildingRandomEventInfo();
  const offers = re.industryInfoVOs.flatMap(({ industryRefId }) => re.getBuildingRandomEventInfoVOs(industryRefId));
  await driver.open('ShopPromoteDialog', [offers[0]!]);
}
const isOpen = (): boolean => driver.views().includes('ShopPromoteDialog');

it('closes the offer dialog only when its offer was bought or has expired', async () => {
  grant(player, [{ id: MONEY, count: 1_000_000 }]);
  await openOffer();
  await re.sendBuildingRandomEventInfo();
  await driver.settle();
  expect(isOpen()).toBe(true);
  await driver.tap('btnPur');
  await closeRewardDialog();
  expect(isOpen()).toBe(false);

  await openOffer();
  world.clock.leap(15 * MINUTE);
  await syncServerTime();
  await driver.until(() => !isOpen());
});
