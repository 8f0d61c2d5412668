import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { hasFreePack } from '#features/activities/activity/goodsRows';
import { gameHooks } from '#framework/hooks';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdPayType, type DynamicLotteryTimes } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame } from '#tests/driver/play';
import type { ClothesShowExchangeUI } from '#ui/clothesShow/ClothesShowExchange';
import type { ClothesShowMainUI } from '#ui/clothesShow/ClothesShowMain';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { sellerOf } from '#world/kit/sellers';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { RPClothesShowCtrl } from './badges';
import { ClothesShowProxy } from './ClothesShowProxy';
import { arrangeWheel, CLOTHES_SHOW_POINTS } from './ClothesShowRules';

const TICKET = 211901;
const [FOR_DIAMONDS, FOR_GUESTS] = [2, 4];
const [SHOES, BROCADE] = [3, 4];

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 13);
  setStartLevel(world, 20);
  world.events.on('created', ({ record }) => {
    record.items[508125] = 1;
  });
});
const { re } = ClothesShowProxy;
// Let the wheel yield gold: a piece of clothing would open another dialog.
vi.spyOn(Math, 'random').mockReturnValue(0.5);
const hasBadge = (...path: (string | number)[]): boolean => RPMgr.isShow(RPClothesShowCtrl.path(...path));
const activityId = (): string => re.records.ids[0]!;
const setTicketCount = (count: number): void =>
  void grant(player, [{ id: TICKET, count: count - ownedCount(player, TICKET) }]);

it.each([
  ['keeps their order if there are no grand prizes', [1, 2, 3, 4], [1, 2, 3, 4]],
  [
    'puts the last grand prize first and the one before it fourth',
    [1, 2, 90, 4, 5, 6, 7, 91],
    [91, 1, 2, 90, 4, 5, 6, 7],
  ],
  ['puts a fifth grand prize at the front', [90, 91, 92, 93, 94, 1, 2, 3], [90, 94, 1, 2, 93, 3, 92, 91]],
])('arranges the prizes on the lottery wheel: %s', (_, ids, wheel) => {
  expect(arrangeWheel(ids, (id) => id >= 90)).toEqual(wheel);
});

it('shows the gift badge only for free gifts', () => {
  const free = { refId: 1, reward: '', price: '', most: 1 };
  const calls = (gift: Partial<Parameters<typeof hasFreePack>[0][number]>, charged = 0): boolean =>
    hasFreePack([{ ...free, ...gift }], { charged, count: () => 0 });
  expect([calls({}), calls({ price: '1_100002_50' }), calls({ productId: 1030 }, 999)]).toEqual([true, false, false]);
  expect([59, 60].map((paid) => calls({ charge: 60 }, paid))).toEqual([false, true]);
});

it('removes the badge for the free draw once the player has used it', async () => {
  await driver.until(() => hasBadge('Other') && hasBadge('btnBuy') && hasBadge('btnGain', 0));
  await driver.open('ClothesShowMain');
  await driver.until(() => !hasBadge('Other'));
  const diamonds = ownedCount(player, DIAMONDS);
  await driver.tap('btnOne');
  await closeRewardDialog();
  expect([ownedCount(player, CLOTHES_SHOW_POINTS), re.isFree()]).toEqual([10, false]);
  await driver.until(() => !hasBadge('btnBuy'));
  expect(ownedCount(player, DIAMONDS)).toBeGreaterThanOrEqual(diamonds);
});

it("uses no ticket until the server has sent the player's free draws", async () => {
  setTicketCount(1);
  await driver.settle();
  re.records.keep(undefined, { isKnown: false });
  await driver.tap('btnOne');
  await driver.settle();
  expect(ownedCount(player, TICKET)).toBe(1);
  await re.sendClothesShowInfo(activityId());
});

it('asks for confirmation before diamonds replace missing tickets', async () => {
  setTicketCount(3);
  grant(player, [{ id: DIAMONDS, count: 1000 }]);
  await driver.settle();
  const { wheel } = ViewMgr.it.getMediator('ClothesShowMain')!.ui as ClothesShowMainUI;
  await driver.tap('btnTen');
  await driver.sees('PetLotteryConfirmView');
  expect(await driver.text('viewCost')).toBe('3\n140');
  const diamonds = ownedCount(player, DIAMONDS);
  await driver.tap('btnCancel');
  await driver.settle();
  expect([ownedCount(player, TICKET), ownedCount(player, DIAMONDS)]).toEqual([3, diamonds]);
  await driver.tap('btnTen');
  await driver.sees('PetLotteryConfirmView');
  await driver.tap('btnOK');
  await driver.until(() => ownedCount(player, TICKET) === 0);
  await closeRewardDialog();
  const { records, lottery } = re.records.get()!;
  const first = lottery.find(({ reward }) => reward === records.at(-10)!.itemReward)!;
  expect(re.getDisplayIds()[wheel.slot]).toBe(first.refId);
  expect(ownedCount(player, CLOTHES_SHOW_POINTS)).toBe(110);
});

it('shows the prizes of a draw even if the view closes during the animation', async () => {
  setTicketCount(1);
  await driver.settle();
  await driver.tap('btnOne');
  await driver.until(() => ownedCount(player, TICKET) === 0);
  await driver.closeView('ClothesShowMain');
  await closeRewardDialog();
});

it('refuses purchases and exchanges beyond the daily limit', async () => {
  const id = activityId();
  await re.sendClothesShowBuy(id, 1, 1);
  await closeRewardDialog();
  await expect(re.sendClothesShowBuy(id, 1, 1)).rejects.toBeDefined();
  await expect(re.sendClothesShowBuy(id, FOR_GUESTS, 1)).rejects.toBeDefined();
  recordAction(player, 'charge', 30);
  await driver.until(() => re.records.get()!.playerInfo!.vipExp === 300 && hasBadge('btnGain', 0));
  await re.sendClothesShowBuy(id, FOR_GUESTS, 1);
  await closeRewardDialog();
  await driver.until(() => !hasBadge('btnGain', 0));

  grant(player, [{ id: CLOTHES_SHOW_POINTS, count: 240 - ownedCount(player, CLOTHES_SHOW_POINTS) }]);
  // Refused because the player already owns the shoes.
  await expect(re.sendClothesShowExchange(id, SHOES, 1)).rejects.toBeDefined();
  await re.sendClothesShowExchange(id, BROCADE, 3);
  await closeRewardDialog();
  expect(re.records.get()!.playerInfo!.curScore).toBe(60);
  await expect(re.sendClothesShowExchange(id, BROCADE, 1)).rejects.toBeDefined();
});

it('enables an exchange once the server reports enough points', async () => {
  await driver.open('ClothesShowExchange');
  await driver.settle();
  re.records.keep(activityId(), { playerInfo: { ...re.records.get()!.playerInfo!, curScore: 480 } });
  const { list } = ViewMgr.it.getMediator('ClothesShowExchange')!.ui as ClothesShowExchangeUI;
  await driver.until(() => list.cells.length > 0 && !list.cells[0]!.btnExchange.gray);
  await driver.tap('list/0/btnExchange');
  await driver.sees('CommonBuyConfirmDialog2');
  expect(await driver.text('txtLack')).toBe('还可兑换:1');
  await driver.closeView('CommonBuyConfirmDialog2');
  await driver.closeView('ClothesShowExchange');
});

it('pays the reward of a task only once', async () => {
  const id = activityId();
  await expect(re.sendClothesShowTakeTaskReward(id, 1)).rejects.toBeDefined();
  recordAction(player, 'contest', 3);
  await driver.until(() => hasBadge('btnGain', 1));
  await re.sendClothesShowTakeTaskReward(id, 1);
  await closeRewardDialog();
  await expect(re.sendClothesShowTakeTaskReward(id, 1)).rejects.toBeDefined();
  await expect(re.sendClothesShowLottery(id, 5 as DynamicLotteryTimes)).rejects.toBeDefined();
});

it('scales the previewed suit as configured in the activity', async () => {
  Object.assign(re.records.get()!.config[0]!, { activityLogo: 1.2 });
  await driver.open('ClothesShowMain');
  const { boxPreview } = ViewMgr.it.getMediator('ClothesShowMain')!.ui as ClothesShowMainUI;
  const { x, displayWidth, parent } = boxPreview;
  expect([boxPreview.scaleX, x + displayWidth / 2]).toEqual([1.2, (parent as Node).width / 2]);
  await driver.closeView('ClothesShowMain');
});

it('refuses draws and purchases after the activity has ended', async () => {
  await driver.open('ClothesShowMain');
  world.clock.leap(re.records.get()!.activity.endTime - world.clock.now());
  await syncServerTime();
  await driver.settle();
  const tips = vi.spyOn(gameHooks, 'showTips');
  const draws = vi.spyOn(re, 'sendClothesShowLottery');
  await driver.tap('btnOne');
  await driver.settle();
  expect([tips.mock.lastCall?.[0], draws.mock.calls.length]).toEqual(['活动已经结束', 0]);
  // After the activity has ended, the client also refuses to sell gift packs with lottery tickets.
  tips.mockClear();
  await driver.tap('btnGain');
  await driver.settle();
  await driver.tap('list0/2/btnBuy');
  expect([tips.mock.lastCall?.[0], driver.views().at(-1)]).toEqual(['活动已经结束', 'ClothesShowGain']);
  // The server must refuse the purchase, too: the activity may end while the player is confirming the purchase.
  grant(player, [{ id: DIAMONDS, count: 50 }]);
  await expect(re.sendClothesShowBuy(activityId(), FOR_DIAMONDS, 1)).rejects.toBeDefined();
  // If a payment arrives after the activity has ended, the player gets diamonds instead of useless lottery tickets.
  const [diamonds, tickets] = [ownedCount(player, DIAMONDS), ownedCount(player, TICKET)];
  sellerOf(CmdPayType.Clothes_Show)!.deliver(player, { param: '3', productId: 1030 });
  expect([ownedCount(player, DIAMONDS) - diamonds, ownedCount(player, TICKET) - tickets]).toEqual([300, 0]);
  await driver.closeView('ClothesShowGain');
  await driver.closeView('ClothesShowMain');
});
