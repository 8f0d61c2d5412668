import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { CmdPayType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame, waitForText } from '#tests/driver/play';
import { DIAMONDS, deduct, grant, ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { cornucopiaCtrl } from './badges';
import { CornucopiaProxy } from './CornucopiaProxy';

const POT = 1030;
const { player, world } = await startTestGame((begun) => {
  advanceToMondayNoon(begun, 96);
  setStartLevel(begun, 27);
});
const { re } = CornucopiaProxy;
const pot = () => re.records.get()!;
function spend(count: number): void {
  grant(player, [{ id: DIAMONDS, count }]);
  deduct(player, [{ id: DIAMONDS, count }]);
}

it('adds one diamond to the treasure pot for every five spent, up to 600', async () => {
  await driver.until(() => RPMgr.isShow(cornucopiaCtrl.path()));
  await driver.open('CornucopiaView');
  await driver.until(() => !RPMgr.isShow(cornucopiaCtrl.path()));
  spend(998);
  spend(2);
  await waitForText('lbHasSave', '200');
  spend(5000);
  await waitForText('lbHasSave', '600');
  await waitForText('lbLimitDiamond', '/600');
  await waitForText('lbRate', '2倍');
  await expect(re.sendTreasurePotGain(pot().activity.activityId)).rejects.toBeDefined();
});

it('shows the badge of an unpaid treasure pot only while the activity runs', async () => {
  const { activity } = pot();
  const { endTime } = activity;
  for (const [end, isLit] of [
    [world.clock.now(), false],
    [endTime, true],
  ] as const) {
    Object.assign(activity, { endTime: end });
    re.records.keep(activity.activityId, {});
    await driver.until(() => RPMgr.isShow(cornucopiaCtrl.path()) === isLit);
  }
});

it("pays out the treasure pot's diamonds after the payment", async () => {
  simulatePayment(player, POT, CmdPayType.treasurePot);
  await waitForText('lbLimitDiamond', '');
  spend(500);
  await waitForText('lbHasSave', '700');
  const before = ownedCount(player, DIAMONDS);
  await driver.tap('btnGet');
  await waitForText('lbHasSave', '0');
  expect(ownedCount(player, DIAMONDS) - before).toBe(700);
  await driver.tap('btnRecord');
  await waitForText('lbTotalDiamond', '700');
  await waitForText('list/0/lbDiamond', '100');
  expect(pot().saves.reduce((sum, { addCount }) => sum + addCount, 0)).toBe(700);
  await driver.tap('tab/1');
  await waitForText('list/0/lbDiamond', '700');
  // The newest history entry comes first, regardless of the order in the response.
  const { activity, takes } = pot();
  re.records.keep(activity.activityId, { takes: [2, 1].map((time) => ({ ...takes[0]!, time, count: time })) });
  await waitForText('list/0/lbDiamond', '2');
  await driver.closeView('CornucopiaRecordView');
});

it('refunds a late payment for the treasure pot in diamonds', async () => {
  world.clock.leap(pot().activity.closeTime - world.clock.now() + 1000);
  await driver.until(() => !driver.views().includes('ComucopiaView'));
  const before = ownedCount(player, DIAMONDS);
  simulatePayment(player, POT, CmdPayType.treasurePot);
  expect(ownedCount(player, DIAMONDS) - before).toBe(300);
});
