import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { getIconRPPath } from '#features/town/mainCity/icons';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdCode } from '#protocol/codes';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import { DIAMONDS, grant } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { requestHandlers } from './world/travelMerchant';

const { player, world } = await startTestGame((world) => {
  advanceToMondayNoon(world);
  setStartLevel(world, 15);
});
const hasMerchantBadge = (): boolean => RPMgr.isShow(getIconRPPath(eOpenRefId.limitCaravan));

it("opens the merchant's view when the merchant arrives at midnight", async () => {
  await skipToMidnight(world);
  await driver.until(() => driver.views().includes('LimitCaravanView'));
  await driver.closeView('LimitCaravanView');
  await driver.settle();
  expect(hasMerchantBadge()).toBe(false);
});

it('updates how often a merchant pack can still be bought after a reconnect', async () => {
  grant(player, [{ id: DIAMONDS, count: 1000 }]);
  await driver.open('LimitCaravanView');
  expect(await driver.text('lbLimit')).toContain('2/2');
  await requestHandlers[CmdCode.TravelMerchantGiftBuy]!(player, { activityId: '', giftRefId: 1 });
  await GameMgr.it.refreshGame();
  expect(await driver.text('lbLimit')).toContain('1/2');
  await driver.closeView('LimitCaravanView');
});

it("closes the merchant's view and its purchase dialog when the merchant leaves", async () => {
  grant(player, [{ id: DIAMONDS, count: 1000 }]);
  await driver.open('LimitCaravanView');
  await driver.tap('btnBuy');
  await driver.sees('CommonAlertDialog');
  await skipToMidnight(world, 3);
  expect(driver.views()).toEqual(['MainCityView']);
});
