import { expect, it, vi } from 'vitest';
import { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { driver } from '#tests/driver/headless';
import { advanceDays, closeRewardDialog, enableSandboxPay, startTestGame } from '#tests/driver/play';
import { DIAMONDS, ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { DirectBuyProxy } from './DirectBuyProxy';

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 7);
  setStartLevel(world, 11);
  enableSandboxPay(world);
});

const { re } = DirectBuyProxy;
const ICONS = [eOpenRefId.DirectBuy, eOpenRefId.DirectBuy1];
const icons = (): boolean[] => ICONS.map((refId) => MainCityIconCustomChecker.isShowIcon({ refId }));

it('opens a different pack from each icon in the city', async () => {
  expect([1, 2, 3].map(re.getActivityId)).toEqual(['5022000', '5023000', null]);
  expect([icons(), re.isOpen(3)]).toEqual([[true, true], false]);
  GetWayMgr.it.pushMediatorOfIdWithoutArgs(eOpenRefId.DirectBuy1);
  await driver.until(() => driver.views().includes('DirectBuyView'));
  await driver.settle();
  expect([await driver.text('btnBuy'), await driver.text('lbBefore')]).toEqual(['¥68', '原价 ¥228']);
});

it('resets the purchase limit of a pack every day', async () => {
  const before = ownedCount(player, DIAMONDS);
  await driver.tap('btnBuy');
  await closeRewardDialog();
  expect([ownedCount(player, DIAMONDS) - before, re.leftOf('5023000')]).toEqual([700, 0]);
  expect(await driver.text('lbLimit')).toBe('今天已经买过了，明天再来');
  await advanceDays(world);
  expect([re.leftOf('5022000'), re.leftOf('5023000')]).toEqual([2, 1]);
});

it("doesn't invite the player to come back tomorrow on the last day of the sale", async () => {
  await advanceDays(world);
  await driver.tap('btnBuy');
  await closeRewardDialog();
  expect(await driver.text('lbLimit')).toBe('已经买完了');
});

it('shows that the sale has ended', async () => {
  const end = vi.spyOn(DynamicActivityVO.prototype, 'isOver', 'get').mockReturnValue(true);
  AppFacade.it.tell(DynamicActivityNames.ACTIVITY_REWARDING, []);
  expect(await driver.text('lbLimit')).toBe('已结束');
  end.mockRestore();
});

it("closes the pack's view and hides its icons when the sale ends", async () => {
  await advanceDays(world);
  await driver.until(() => !driver.views().includes('DirectBuyView'));
  expect(icons()).toEqual([false, false]);
});
