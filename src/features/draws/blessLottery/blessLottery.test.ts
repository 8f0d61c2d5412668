import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { ActionName } from '#data/ref/countedActions';
import { CmdCode } from '#protocol/codes';
import { driver } from '#tests/driver/headless';
import { startTestGame, waitForText } from '#tests/driver/play';
import { DAY } from '#world/Clock';
import { MONEY, ownedCount } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { setStartLevel } from '#world/testing/past';
import { BlessLotteryProxy } from './BlessLotteryProxy';
import { blessLotteryCtrlFn } from './badges';

const LEAF = 100037;
const FLOWERS = 2;

const { player, world } = await startTestGame((begun) => setStartLevel(begun, 27));
const { re } = BlessLotteryProxy;
const isLit = (): boolean => RPMgr.isShow(blessLotteryCtrlFn.path());

it('allows drawing only one fortune a day', async () => {
  await driver.until(isLit);
  await driver.open('BlessLotteryMainView');
  await driver.tap('btn2');
  await driver.tap('img');
  await driver.sees('BlessLotteryResultView');
  const leaves = ownedCount(player, LEAF);
  expect(leaves).toBeGreaterThanOrEqual(10);
  expect(leaves).toBeLessThanOrEqual(20);
  await waitForText('lblTimes', '今天还灵验 3/3 次');
  await driver.until(() => !isLit());
  await expect(re.sendBlessLottery(1)).rejects.toBeDefined();
  expect(ownedCount(player, LEAF)).toBe(leaves);
});

it('pays extra income for three actions after the player has drawn a fortune', async () => {
  const gainFrom = (what: ActionName, count: number): number => {
    const before = ownedCount(player, MONEY);
    recordAction(player, what, count);
    return ownedCount(player, MONEY) - before;
  };
  const paid = [gainFrom('event', 1), gainFrom('flower', 1), gainFrom('flower', 5)];
  expect(paid).toEqual([0, expect.any(Number), 2 * paid[1]!]);
  expect(paid[1]).toBeGreaterThan(0);
  const before = ownedCount(player, MONEY);
  recordAction(player, 'flower');
  expect(ownedCount(player, MONEY)).toBe(before);
  await waitForText('lblTimes', '今天还灵验 0/3 次');
  await driver.closeView('BlessLotteryResultView');
  await driver.until(() => re.isRead);
  // Simulate an outdated broadcast: opening the view must load the current data.
  const old = { lotteryRefId: re.fortune!.refId, buffRefId: FLOWERS, buffType: FLOWERS, dayTimes: 1, reward: [] };
  driver.answer(CmdCode.BlessLotteryActiveBc, { lotteryInfo: old });
  await driver.until(() => re.usesLeft === 2);
  Object.assign(re.buff!, { desc: "前 <font color='#d0506a'>{0}</font> 次" });
  await driver.open('BlessLotteryResultView');
  await waitForText('lblTimes', '今天还灵验 0/3 次');
  await waitForText('lblBuffDesc', '前 3 次');
});

it('offers a new fortune on the next day', async () => {
  world.clock.leap(DAY);
  // The server may omit `lotteryInfo` before the player's first draw.
  driver.answer(CmdCode.BlessLotteryInfo, {});
  await driver.askAgain(CmdCode.BlessLotteryInfo);
  expect(re.isDue).toBe(true);
  await driver.until(isLit);
});
