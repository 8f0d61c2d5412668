import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { CmdPayType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame } from '#tests/driver/play';
import { DAY } from '#world/Clock';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { LimitBeneProxy } from './LimitBeneProxy';

const TICKETS = 200118;

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 10);
  setStartLevel(world, 11);
});

const { re } = LimitBeneProxy;
const names = async (): Promise<string[]> =>
  Promise.all([0, 1, 2].map((index) => driver.text(`listItem/${index}/lbName`)));

/** Buys a pack and closes the reward dialog. With `asks`, also confirms the purchase. */
async function buy(index: number, asks = false): Promise<void> {
  await driver.tap(`listItem/${index}/btnBuy`);
  if (asks) await driver.tap('btnConfirm');
  await closeRewardDialog();
}

it('gives a free pack only once, and then moves the pack to the end of the list', async () => {
  await driver.open('LimitBeneView');
  await driver.settle();
  await driver.tap('listTag/1');
  await driver.settle();
  expect(await names()).toEqual(['见面小礼', '寻友礼包', '知己礼包']);
  const before = ownedCount(player, TICKETS);
  await buy(0);
  expect([ownedCount(player, TICKETS) - before, await names()]).toEqual([1, ['寻友礼包', '知己礼包', '见面小礼']]);
  await expect(re.sendLimitBenefitsBuy('5061000', 4, 1)).rejects.toBeDefined();
});

it('unlocks a pack when the previous one is sold out', async () => {
  const tips = vi.spyOn(gameHooks, 'showTips').mockReturnValue();
  await driver.tap('listItem/1/btnBuy');
  expect(tips.mock.calls).toEqual([[Language.x5]]);
  tips.mockRestore();

  grant(player, [{ id: DIAMONDS, count: 200 }]);
  const diamonds = ownedCount(player, DIAMONDS);
  await buy(0, true);
  await buy(0, true);
  expect(diamonds - ownedCount(player, DIAMONDS)).toBe(140);
  expect(await names()).toEqual(['知己礼包', '见面小礼', '寻友礼包']);
  const tickets = ownedCount(player, TICKETS);
  simulatePayment(player, 1012, CmdPayType.LimitBenefitsActivityType, '6');
  await closeRewardDialog();
  expect([ownedCount(player, TICKETS) - tickets, await driver.text('listItem/0/lbLeft')]).toEqual([12, '限购 1/2']);
});

it('sells no packs after the play phase', async () => {
  const tips = vi.spyOn(gameHooks, 'showTips').mockReturnValue();
  const end = vi.spyOn(DynamicActivityVO.prototype, 'isOver', 'get').mockReturnValue(true);
  AppFacade.it.tell(DynamicActivityNames.ACTIVITY_REWARDING, []);
  await driver.tap('listItem/0/btnBuy');
  expect([tips.mock.calls, re.getLimitBeneVO()!.hasFree(1)]).toEqual([[[Language.p181]], false]);
  end.mockRestore();
  tips.mockRestore();
});

it('lights the badge while a free pack is available', async () => {
  const calls = (): boolean => RPMgr.isShow(`RP_${eOpenRefId.LimitBene}`);
  expect(calls()).toBe(true);
  for (const pack of [1, 7]) await re.sendLimitBenefitsBuy('5061000', pack, 1);
  await driver.closeView('ItemRewardDialog');
  expect(calls()).toBe(false);
  world.clock.leap(3 * DAY);
  await driver.until(() => !driver.views().includes('LimitBeneView'));
  expect(re.getLimitBeneVO()).toBeUndefined();
});
