/*
 * Tests the badges, refunds and daily rewards of the packs by tapping through the dialog and
 * moving the clock. The tests share one player and one world, so purchases, open dialogs and the
 * time carry over from one test to the next, and their order matters.
 */
import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { Day, Hour, Minute } from '#framework/constants';
import { syncServerTime } from '#framework/time/syncServerTime';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame } from '#tests/driver/play';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { loadRows } from '#world/kit/tables';
import { setStartLevel } from '#world/testing/past';
import { zeroMoneyShoppingCtrl } from './badges';
import { zeroBuyRef } from './tables';
import { ZeroBuyRefMgr } from './ZeroBuyRefMgr';
import { ZeroMoneyShoppingProxy } from './ZeroMoneyShoppingProxy';

/** `day` is the number of days since 1 January 1970, a Thursday. */
const isMonday = (day: number): boolean => (day + 3) % 7 === 0;

const { world, player } = await startTestGame((world) => {
  const { clock } = world;
  // Starts with tomorrow, so the target time is in the future and the clock moves forward. The
  // game begins on a Monday at 23:00, one hour before a change of day.
  let day = clock.dayOf() + 1;
  while (!isMonday(day)) day++;
  clock.advance(clock.startOf(day) + 23 * Hour - clock.now());
  setStartLevel(world, 15);
});
const { re } = ZeroMoneyShoppingProxy;

const passTime = async (ms: number): Promise<void> => {
  world.later(ms);
  // The proxy works out due dates from the client's server time, which has to follow the jump of
  // the world's clock.
  await syncServerTime();
};

it('shows the badge of a refundable pack until the player has seen the pack', async () => {
  const row = ZeroBuyRefMgr.it.getZeroBuyRefById(1)!;
  // Under the new refId, the pack has neither a purchase nor a stored mark, so it counts as new.
  // Later tests need pack 1, so the refId is put back at the end.
  Object.assign(row, { refId: 11 });
  const isLit = (): boolean => RPMgr.isShow(zeroMoneyShoppingCtrl.path('RP_11'));
  zeroMoneyShoppingCtrl.check();
  await driver.until(isLit);
  await driver.open('ZeroMoneyShoppingDialog');
  await driver.tap('btnGift1');
  await driver.until(() => !isLit());
  Object.assign(row, { refId: 1 });
  await driver.closeView('ZeroMoneyShoppingDialog');
});

it("shows no badge for packs that don't fit into the dialog", async () => {
  const rows = ZeroBuyRefMgr.it.getZeroBuyRefs();
  // Applies to the next call only, which is the one that the badge check makes through
  // refundOffers(). The added row comes after the existing ones.
  vi.spyOn(ZeroBuyRefMgr.it, 'getZeroBuyRefs').mockReturnValueOnce([...rows, { ...rows[0]!, refId: 4 }]);
  zeroMoneyShoppingCtrl.check();
  await driver.settle();
  expect(RPMgr.isShow(zeroMoneyShoppingCtrl.path('RP_4'))).toBe(false);
});

it('refunds the price of a pack at the beginning of the third day', async () => {
  grant(player, [{ id: DIAMONDS, count: 300 }]);
  const before = ownedCount(player, DIAMONDS);
  await driver.open('ZeroMoneyShoppingDialog');
  await driver.tap('btnGift2');
  await driver.tap('btnConfirm');
  await driver.sees('CommonAlertDialog');
  // This tap answers the question about the price, while the one before it only opened that
  // question.
  await driver.tap('btnConfirm');
  await driver.sees('ItemRewardDialog');
  await driver.closeView('ItemRewardDialog');
  expect(ownedCount(player, DIAMONDS)).toBe(before - 300);

  // It is now 23:58 on the second day, two minutes before the refund. Neither a tap nor a direct
  // request may pay it.
  await passTime(Day + 58 * Minute);
  await driver.tap('btnConfirm');
  expect([re.getZeroBuyInfo(2)?.receivedReturnReward, ownedCount(player, DIAMONDS)]).toEqual([false, before - 300]);
  await expect(re.sendZeroBuyReturnReward(2)).rejects.toBeDefined();

  await passTime(2 * Minute);
  // canTakeBack() reads only refId and days, so this partial row is enough.
  await driver.until(() => re.canTakeBack({ refId: 2, days: 3 } as never));
  await driver.tap('btnConfirm');
  await driver.until(() => ownedCount(player, DIAMONDS) === before);
  // The refund is due but already claimed, so the server refuses it a second time.
  await expect(re.sendZeroBuyReturnReward(2)).rejects.toBeDefined();
});

it('gives the daily reward of a pack once a day, starting on the day of purchase', async () => {
  const TICKETS = 200118;
  // Server and client look up their rows separately, so both have to get the daily reward.
  const rows = [loadRows(zeroBuyRef).get(1)!, ZeroBuyRefMgr.it.getZeroBuyRefById(1)!];
  for (const row of rows) Object.assign(row, { days: 3, dailyReward: `1_${TICKETS}_1` });
  grant(player, [{ id: DIAMONDS, count: 100 }]);
  // The reward dialog of the refund in the previous test is still open.
  await driver.closeView('ItemRewardDialog');
  await re.sendZeroBuy(1);
  await closeRewardDialog();
  const before = ownedCount(player, TICKETS);
  await driver.tap('btnGift1');
  for (const _ of [1, 2]) {
    await driver.tap('btnConfirm');
    await closeRewardDialog();
    // The reward of this day is already claimed, so a second tap must not add a ticket. The total
    // at the end would reveal it.
    await driver.tap('btnConfirm');
    await passTime(Day);
    await driver.until(() => re.getOpenDay(rows[1]!) !== undefined);
  }
  // The loop ends on day 3 with its reward still open, so two tickets and the days 1 and 2 are
  // expected.
  expect([ownedCount(player, TICKETS) - before, re.getZeroBuyInfo(1)?.dailyRewardDays]).toEqual([2, [1, 2]]);
});
