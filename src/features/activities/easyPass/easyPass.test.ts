import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, it, vi } from 'vitest';
import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { openShopIds } from '#features/business/building/world/buildings';
import { getIconRPPath } from '#features/town/mainCity/icons';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_TYPE } from '#framework/enums/items';
import { NetRefusal } from '#framework/net/NetRefusal';
import { longToNumber } from '#framework/util/longToNumber';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdPayType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame, waitForText } from '#tests/driver/play';
import type { EasyPassViewUI } from '#ui/easyPass/EasyPassView';
import { calendar } from '#world/kit/calendar';
import { grant, ownedCount } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { sellerOf } from '#world/kit/sellers';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { DAILY, EasyPassProxy, WEEKLY } from './EasyPassProxy';

const DAY = 86_400_000;
const [DIAMONDS, TOKENS, TICKETS] = [100002, 204001, 200118];
const { easyPass } = eOpenRefId;
const { dynamicEasyPassAdvanced } = CmdPayType;

const { file, lines } = calendar;
const folder = mkdtempSync(join(tmpdir(), 'calendar-'));
calendar.file = join(folder, 'calendar.json');
afterAll(() => {
  Object.assign(calendar, { file, lines });
  rmSync(folder, { recursive: true });
});

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world);
  setStartLevel(world, 15);
  world.store.data.openTime = world.clock.now();
  world.events.on('created', (her) => {
    const [first] = openShopIds(her);
    const { shops } = her.record.features.street as { shops: Record<number, { workers: number }> };
    // Remove the workers of a shop, so that the player can hire new ones: hiring is a daily task.
    shops[first!]!.workers = 0;
  });
});

const topView = (): string | undefined => driver.views().at(-1);
const hasIcon = (): boolean => MainCityIconCustomChecker.isShowIcon({ refId: easyPass });
const hasBadge = (): boolean => RPMgr.isShow(getIconRPPath(easyPass));

/** Completes all daily and weekly tasks. */
function completeTasks(): void {
  for (const what of ['login', 'useItem', 'outfit'] as const) recordAction(player, what, 3);
  for (const what of ['hire', 'talentLevel', 'recruit', 'levelUp'] as const) recordAction(player, what, 60);
  recordAction(player, 'earn', 600_000);
}

/** Returns the pieces of the season's suit (`shown`), and the clothes that players win as level rewards (`won`). */
function seasonClothes(): [shown: readonly number[], won: readonly number[]] {
  const { re } = EasyPassProxy;
  const rewards = re.getRewardRefs().flatMap(({ advancedReward }) => ItemUtils.design2itemList(advancedReward));
  const won = rewards.filter(({ type }) => type === eITEM_TYPE.clothes).map(({ itemRefId }) => itemRefId);
  return [ClothingSuitRefMgr.it.getClothingSuitRefById(re.getTypeRef()!.suitId)!.clothingRefIds, won.sort()];
}

/** Closes all dialogs that open after a reward, including the dialogs for new clothes and completed suits. */
async function closeRewards(): Promise<void> {
  await driver.until(() => topView() !== 'EasyPassView');
  while (topView() !== 'EasyPassView') {
    await driver.closeView(topView()!);
    await driver.settle();
  }
}

it('updates task progress in the open view, and adds experience for claimed tasks', async () => {
  await driver.open('EasyPassView', [1]);
  recordAction(player, 'hire', 3);
  await driver.settle();
  const bars = await Promise.all([0, 1, 2, 3, 4, 5].map((i) => driver.text(`listDaily/${i}/lbProgress`)));
  expect(bars).toContain('3/5');

  const { btnTakeTask } = ViewMgr.it.getTop()!.ui as EasyPassViewUI;
  completeTasks();
  await driver.settle();
  expect([hasBadge(), btnTakeTask.gray]).toEqual([true, false]);
  await driver.tap('btnTakeTask');
  await waitForText('txtGuage', '20/100');
  await waitForText('txtLevel', 'LV2');
  await driver.until(() => btnTakeTask.gray);
});

it('unlocks the advanced rewards of reached levels when the pass is bought', async () => {
  const { re } = EasyPassProxy;
  await re.sendDynamicEasyPassTakeLevelReward();
  await closeRewards();
  expect([ownedCount(player, TOKENS), re.hasRewardToTake()]).toEqual([10, false]);

  await driver.tap('btnBuy');
  await driver.sees('EasyPassBuyPassView');
  const productId = re.getTypeRef()!.productId;
  const isSold = (): boolean => sellerOf(dynamicEasyPassAdvanced)!.check(player, { productId, param: '' });
  expect(isSold()).toBe(true);
  simulatePayment(player, productId, dynamicEasyPassAdvanced);
  await driver.until(() => re.isBuyPass());
  await closeRewards();
  expect([driver.views().includes('EasyPassBuyPassView'), re.hasRewardToTake()]).toEqual([false, true]);
  expect(isSold()).toBe(false);

  const before = ownedCount(player, TICKETS);
  await re.sendDynamicEasyPassTakeLevelReward();
  await closeRewards();
  expect([ownedCount(player, TICKETS) - before, re.hasRewardToTake()]).toEqual([2, false]);
});

it('sells levels of the season pass together with their rewards', async () => {
  grant(player, [{ id: DIAMONDS, count: 500 }]);
  const before = ownedCount(player, DIAMONDS);
  await driver.tap('btnBuy');
  await driver.sees('EasyPassBuyLevelView');
  await driver.tap('boxNum/btnAdd');
  await driver.tap('btnOK');
  await closeRewards();
  expect(topView()).toBe('EasyPassView');
  const [price, brought] = [2 * 60, 2 * (10 + 20)];
  await waitForText('txtGuage', '20/100');
  await waitForText('txtLevel', 'LV4');
  expect(ownedCount(player, DIAMONDS) - before).toBe(brought - price);
  // The reward of level 4 contains the first of the five clothes in this season's outfit.
  await waitForText('txtSuitName', '紫藤星夜  1/5');
  expect(EasyPassProxy.re.hasRewardToTake()).toBe(false);
});

it('keeps the purchase dialog open when the server refuses to sell levels', async () => {
  vi.spyOn(EasyPassProxy.re, 'sendDynamicEasyPassBuyLevel').mockRejectedValueOnce(new NetRefusal());
  grant(player, [{ id: DIAMONDS, count: 500 }]);
  await driver.tap('btnBuy');
  await driver.sees('EasyPassBuyLevelView');
  await driver.tap('btnOK');
  await driver.settle();
  expect(topView()).toBe('EasyPassBuyLevelView');
  await driver.closeView('EasyPassBuyLevelView');
});

it("limits token exchanges, and hides the tab's badge after the first visit", async () => {
  const { re } = EasyPassProxy;
  expect(re.checkShowExchangeRP()).toBe(true);
  await driver.tap('listTab/2');
  expect(re.checkShowExchangeRP()).toBe(false);
  const tokens = ownedCount(player, TOKENS);
  const [first] = re.getExchangeRefs();
  await re.sendDynamicEasyPassExchange(first!.sort, 2);
  await closeRewards();
  expect([ownedCount(player, TOKENS), re.exchangesLeft(first!)]).toEqual([tokens - 2 * 20, 1]);
  await expect(re.sendDynamicEasyPassExchange(first!.sort, 2)).rejects.toThrow();
});

it('hides the suit preview if the season has no suit', async () => {
  const { re } = EasyPassProxy;
  const type = vi.spyOn(re, 'getTypeRef').mockReturnValue({ ...re.getTypeRef()!, suitId: 0 });
  await driver.closeView('EasyPassView');
  await driver.open('EasyPassView', []);
  const { boxSuit } = ViewMgr.it.getMediator('EasyPassView')!.ui as EasyPassViewUI;
  expect(boxSuit.visible).toBe(false);
  type.mockRestore();
});

it('starts a new season after two weeks, and resets progress and tokens', async () => {
  const { re } = EasyPassProxy;
  const [shown, won] = seasonClothes();
  expect(won).toEqual(shown);
  const hired = (type: number, id: number): number =>
    longToNumber(re.getActivityTaskInfoList(type).find(({ taskRefId }) => taskRefId === id)!.progress);
  world.clock.leap(DAY / 2);
  await driver.until(() => hired(DAILY, 102) === 0);
  expect(hired(WEEKLY, 201)).toBe(50);

  await driver.open('EasyPassBuyLevelView');
  world.clock.leap(11 * DAY);
  // The dialog must close when the play phase ends, because levels are no longer sold.
  await driver.until(() => !driver.views().includes('EasyPassBuyLevelView'));
  await driver.settle();
  expect([hasIcon(), re.checkShowExchangeRP()]).toEqual([true, true]);
  await expect(re.sendDynamicEasyPassBuyLevel(1)).rejects.toThrow();

  world.clock.leap(2 * DAY);
  // Wait until the next season has begun. `getLevel` alone isn't enough: between two seasons, it also returns 1.
  await driver.until(() => !!re.getTypeRef() && re.getLevel() === 1);
  expect([re.isBuyPass(), ownedCount(player, TOKENS)]).toEqual([false, 0]);
  const [next, wonNext] = seasonClothes();
  expect(wonNext).toEqual(next);
  expect(next.filter((piece) => shown.includes(piece))).toEqual([]);
});

it('closes the views and removes the icon when operators withdraw the season', async () => {
  const told = vi.spyOn(console, 'error').mockImplementation(() => {});
  await driver.until(hasBadge);
  if (topView() !== 'EasyPassView') await driver.open('EasyPassView', []);
  await driver.open('EasyPassBuyPassView');
  // Write an invalid activity calendar first: the server must ignore it.
  writeFileSync(calendar.file, '[{ "activity": "pass" }]');
  await driver.until(() => told.mock.calls.length > 0);
  told.mockRestore();
  expect([calendar.lines, hasIcon()]).toEqual([lines, true]);

  const withdrawn = lines.map((line) => (line.activity.startsWith('pass') ? { ...line, off: true } : line));
  writeFileSync(calendar.file, JSON.stringify(withdrawn));
  await driver.until(() => driver.views().join() === 'MainCityView');
  await driver.settle();
  expect([hasIcon(), hasBadge()]).toEqual([false, false]);
});

it('mails unclaimed rewards when operators end the growth fund activity early', async () => {
  const { clock, events, store } = world;
  const { lines: before } = calendar;
  simulatePayment(player, 12801, CmdPayType.DynamicGrowFund, '1');
  const runs = clock.dayOf() - clock.dayOf(store.data.openTime) + 1;
  const ended = before.map((line) => (line.activity === 'growthFund' ? { ...line, runs } : line));
  writeFileSync(calendar.file, JSON.stringify(ended));
  await driver.until(() => calendar.lines !== before);
  const owed = vi.fn();
  events.on('owed', (_, title) => owed(title));
  clock.leap(DAY);
  expect(owed).toHaveBeenCalledWith('成长基金');
});
