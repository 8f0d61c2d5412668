import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { totalIncome } from '#features/business/building/world/buildings';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { eMonthCardType } from '#framework/enums/activities';
import { GameLog } from '#framework/log/loggers';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdPayType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame } from '#tests/driver/play';
import { setStartLevel } from '#world/testing/past';
import { ActivityProxy } from './ActivityProxy';
import { monthCardCtrl } from './badges';
import type { MonthCardView } from './view/MonthCardView';

const DAY = 86_400_000;
const { world, player } = await startTestGame((world) => setStartLevel(world, 15));
const { silver, life } = eMonthCardType;
const { re } = ActivityProxy;

const pay = (refId: number, productId: number): unknown =>
  world.events.emit('paid', player, {
    payType: CmdPayType.MonthlyCard,
    productId,
    param: `${refId}`,
    price: 0,
    time: 0,
  });
const ui = () => (ViewMgr.it.getMediator('MonthCardView') as MonthCardView).ui;
const refreshCards = async (): Promise<void> => {
  await syncServerTime();
  await re.sendMonthlyCardInfo();
};
const shown = () => {
  const { btnReceive, boxGet, boxGet2, card } = ui();
  return [btnReceive.visible && !btnReceive.disabled, boxGet.visible, boxGet2.visible, card.lbNote.text];
};

it('raises the income of the shops as soon as a month card is bought', async () => {
  const before = FightUtil.getBuildingTotalDollarProfit();
  await driver.open('MonthCardView');
  expect(shown()).toEqual([false, true, true, '有效30天']);
  pay(silver, 1030);
  await driver.until(() => re.isMonthCardEnable(silver));
  expect(FightUtil.getBuildingTotalDollarProfit()).toBe(totalIncome(player));
  expect(FightUtil.getBuildingTotalDollarProfit()).toBeGreaterThan(before);
  expect(shown()).toEqual([true, false, false, '还有30天']);
});

it("unlocks a month card's next daily reward at midnight without a new login", async () => {
  await closeRewardDialog();
  await driver.tap('btnReceive');
  await driver.until(() => !re.canReceive(silver));
  await driver.until(() => !RPMgr.isShow(monthCardCtrl.path()));
  world.clock.advance(DAY);
  await driver.until(() => re.canReceive(silver));
  await syncServerTime();
  await driver.until(() => RPMgr.isShow(monthCardCtrl.path()));
  expect(shown()).toEqual([true, false, false, '还有29天']);
});

it('offers to renew a month card when few days are left', async () => {
  world.clock.ahead += 19 * DAY;
  await refreshCards();
  expect(shown()).toEqual([true, true, true, '还有10天']);
  world.clock.ahead += 10 * DAY;
  await refreshCards();
  expect(shown()).toEqual([false, true, true, '有效30天']);
  expect(re.getMonthCardMakeMoneyEffect()).toBe(0);
});

it('logs no error for month cards that are sold for one duration only', async () => {
  await driver.closeView('ItemRewardDialog');
  const reports = vi.spyOn(GameLog, 'error');
  await driver.tap('tab/2');
  await driver.open('MonthCardDialog', life);
  await driver.closeView('MonthCardDialog');
  expect(reports).not.toHaveBeenCalled();
});

it('offers the same month card only once a day', async () => {
  await driver.closeView('MonthCardView');
  const offers: boolean[] = [];
  for (const type of [silver, silver, life]) offers.push((await re.openMonthCardPush(type)) !== null);
  expect(offers).toEqual([true, false, false]);
});
