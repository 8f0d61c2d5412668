import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { CmdPayType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { DAY } from '#world/Clock';
import { ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { SelectShopProxy } from './SelectShopProxy';
import { addPick, arrangePicks, type CustomPack, isSelectionComplete, type PackCandidate } from './SelectShopRules';

const TICKETS = 200118;
const BRICKS = 200002;
const FIREWORKS = 200180;

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 13);
  setStartLevel(world, 11);
});

const { re } = SelectShopProxy;
const top = (): string | undefined => driver.views().at(-1);

it('replaces the oldest selected item of a grade when the grade is full', () => {
  const pack = { refId: 1, selectReward1: 2, selectReward2: 1, selectReward3: 0 } as CustomPack;
  const [a, b, c, d, e] = [1, 1, 1, 2, 3].map(
    (order, i) => ({ refId: i, shopId: 1, order, item: '' }) as PackCandidate,
  );
  const picks = [a, d, b, c, b, e].reduce<readonly PackCandidate[]>((own, one) => addPick(own, one!, pack), []);
  expect(arrangePicks(picks, pack)).toEqual([b, c, d]);
  expect([
    isSelectionComplete(picks, pack),
    isSelectionComplete([b!, b!, d!], pack),
    isSelectionComplete([b!, d!], pack),
  ]).toEqual([true, false, false]);
});

it('requires a complete selection before the pack can be bought', async () => {
  const path = `RP_${eOpenRefId.SelectShop}`;
  await driver.until(() => RPMgr.isShow(path));
  await driver.open('SelectShopView');
  await driver.settle();
  await driver.until(() => !RPMgr.isShow(path));
  await driver.tap('list/0/btnBuy');
  await driver.sees('SelectShopDialog');
  const tips = vi.spyOn(gameHooks, 'showTips').mockReturnValue();
  await driver.tap('grade1/list/1');
  await driver.tap('grade1/list/0');
  await driver.tap('grade2/list/1');
  await driver.tap('btnConfirm');
  expect([tips.mock.calls, top()]).toEqual([[[Language.p959]], 'SelectShopDialog']);
  tips.mockRestore();
  await driver.tap('grade3/list/0');
  await driver.tap('btnConfirm');
  await driver.sees('SelectShopView');
});

it('delivers the selected items with each purchase until the pack is sold out', async () => {
  const count = () => [TICKETS, BRICKS, FIREWORKS].map((id) => ownedCount(player, id));
  const before = count();
  for (const times of [1, 2]) {
    simulatePayment(player, 1030, CmdPayType.SelectShop, '1');
    await driver.sees('ItemRewardDialog');
    await driver.closeView('ItemRewardDialog');
    expect(count().map((now, i) => now - before[i]!)).toEqual([10 * times, 60 * times, 3 * times]);
  }
  await driver.settle();
  expect(re.packs.map((pack) => [pack.refId, re.leftOf(pack)])).toEqual([
    [2, 2],
    [1, 0],
  ]);
});

it('delivers a pack whose payment arrives after the end of the activity', async () => {
  world.clock.leap(3 * DAY);
  await driver.until(() => !driver.views().includes('SelectShopView'));
  const before = ownedCount(player, TICKETS);
  simulatePayment(player, 1030, CmdPayType.SelectShop, '1');
  expect(ownedCount(player, TICKETS) - before).toBe(10);
});
