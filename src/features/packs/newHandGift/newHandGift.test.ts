import { expect, it } from 'vitest';
import type { MainCityView } from '#features/town/mainCity/view/MainCityView';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdPayType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { returnToCity } from '#tests/driver/returnToCity';
import { grant } from '#world/kit/goods';
import { setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { NewHandGiftMgr } from './NewHandGiftMgr';
import { NewHandGiftProxy } from './NewHandGiftProxy';

const RENOWN = 100004;
const HOUR = 3_600_000;
const { world, player } = await startTestGame((world) => setStartLevel(world, 5));
const icon = () => (ViewMgr.it.getMediator('MainCityView') as MainCityView).ui.viewNewHandGift;
const isOffered = (): boolean => driver.views().includes('NewHandGiftView');

it('offers new players a pack at level 6, once they are back in the main city', async () => {
  expect(NewHandGiftMgr.it.getStartTime()).toBe(0);
  grant(player, [{ id: RENOWN, count: 300 }]);
  while (!isOffered()) {
    const [, ...others] = driver.views();
    if (others.length > 0) await driver.closeView(others.at(-1)!);
    await driver.settle();
  }
  expect([await driver.text('btnBuy'), icon().visible]).toEqual(['¥6', true]);
});

it('still offers the pack after the player has logged in again', async () => {
  NewHandGiftProxy.re.clear();
  await NewHandGiftProxy.re.sendNewHandGiftInfo();
  expect(NewHandGiftMgr.it.getStartTime()).toBeGreaterThan(0);
});

it('delivers the pack for new players if the payment arrives after the sale ended', async () => {
  world.later(24 * HOUR);
  await syncServerTime();
  await driver.until(() => NewHandGiftMgr.it.getEndTime() <= world.clock.now());
  await driver.until(() => !icon().visible);
  await returnToCity(driver);

  simulatePayment(player, 1006, CmdPayType.newHandGiftType, '1');
  await driver.until(() => NewHandGiftMgr.it.isBuy());
  await driver.until(() => driver.views().includes('ItemRewardDialog'));
});
