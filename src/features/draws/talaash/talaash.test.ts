import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { getIconRPPath } from '#features/town/mainCity/icons';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import { deduct, grant, ownedCount } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { TalaashProxy } from './TalaashProxy';

const { itemId: KEY } = TalaashProxy;
const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 22);
  setStartLevel(world, 23);
});
const board = () => TalaashProxy.re.records.get();
const openCards = (): number[] => (board()?.rewardVO ?? []).map(({ index }) => index).sort((a, b) => a - b);

it('gives keys for the pet board in free gifts and for tasks', async () => {
  expect(board()).toBeUndefined();
  await skipToMidnight(world);
  await driver.until(() => RPMgr.isShow(getIconRPPath(eOpenRefId.Talaash)));
  await driver.open('TalaashView');
  await driver.settle();
  await driver.tap('imgGift');
  await driver.settle();
  await driver.tap('panel/0/btnBuy');
  await closeRewardDialog();
  await driver.closeView('TalaashPackView');
  recordAction(player, 'hatch', 1);
  await driver.settle();
  await driver.tap('imgTask');
  await waitForText('listTask/0/lbDesc', '孵化 1 枚蛋');
  await driver.tap('listTask/0/btnTake');
  await closeRewardDialog();
  // The claimed task keeps its position, so that a second tap doesn't hit the task below.
  await waitForText('listTask/0/lbDesc', '孵化 1 枚蛋');
  expect(ownedCount(player, KEY)).toBe(2);
  await driver.closeView('TalaashTaskView');
});

it('leads players without keys to the tasks and gifts that bring some', async () => {
  deduct(player, [{ id: KEY, count: ownedCount(player, KEY) }]);
  await driver.settle();
  for (const [i, page] of ['TalaashTaskView', 'TalaashPackView'].entries()) {
    await driver.tap('btnOnce');
    await driver.tap(`listChannel/${i}/btnGO`);
    await driver.sees(page);
    await driver.closeView(page);
  }
  grant(player, [{ id: KEY, count: 2 }]);
  await driver.settle();
});

it('opens the tapped card, or one card for each key after a tap on the button', async () => {
  await driver.tap('list/5');
  await closeRewardDialog();
  expect(openCards()).toEqual([5]);
  grant(player, [{ id: KEY, count: 3 }]);
  await driver.settle();
  await driver.tap('btnOnce');
  await closeRewardDialog();
  expect([openCards(), ownedCount(player, KEY)]).toEqual([[0, 1, 2, 3, 5], 0]);
  await driver.tap('hList/0');
  await closeRewardDialog();
  expect(board()?.rowRewardRefId).toEqual([1]);
  // A tap on a claimed bonus only shows its items.
  await driver.tap('hList/0');
  await driver.sees('ItemPreviewCheckDialog');
  await driver.closeView('ItemPreviewCheckDialog');
});

it('begins the next round of the pet board once all bonuses are claimed', async () => {
  grant(player, [{ id: KEY, count: 15 }]);
  await driver.settle();
  await driver.tap('btnOnce');
  await closeRewardDialog();
  for (const seal of ['hList/1', 'hList/2', 'hList/3', 'hList/4', 'vlist/0', 'vlist/1', 'vlist/2', 'vlist/3']) {
    await driver.tap(seal);
    await closeRewardDialog();
  }
  await waitForText('roundTxt', '第二轮');
  expect(openCards()).toEqual([]);
});
