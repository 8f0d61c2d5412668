import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { Image } from '#engine/ui/Image';
import { drawCost } from '#features/activities/activity/DrawRules';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { ViewMgr } from '#framework/view/ViewMgr';
import { MusicManager } from '#kit/sound/MusicManager';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, closeViewsAbove, startTestGame, waitForText } from '#tests/driver/play';
import { DAY } from '#world/Clock';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { limitLotteryCtrl } from './badges';
import { LimitLotteryProxy } from './LimitLotteryProxy';
import type { LimitLotteryView } from './view/LimitLotteryView';

const [RING, RIBBON, DRESS, THREAD] = [207012, 212402, 506143, 200067];
const THREE_RINGS = 2;

const { player, world } = await startTestGame((begun) => {
  advanceToMondayNoon(begun, 40);
  setStartLevel(begun, 27);
});
const top = (): string | undefined => driver.views().at(-1);
const lights = (...steps: (string | number)[]): boolean => RPMgr.isShow(limitLotteryCtrl.path(...steps));
const has = (id: number, count: number): void => void grant(player, [{ id, count: count - ownedCount(player, id) }]);

/** Closes the dialogs that present new clothes, then the list of all prizes. */
async function closePrizeDialogs(): Promise<void> {
  for (let isListed = false; !isListed; ) {
    await driver.until(() => top() !== 'LimitLotteryView');
    await driver.settle();
    isListed = top() === 'ItemRewardDialog';
    await driver.closeView(top()!);
    await driver.settle();
  }
}

it.each([
  ['no rings', 0, 10, [[DIAMONDS, 800]]],
  [
    'too few rings',
    3,
    10,
    [
      [DIAMONDS, 560],
      [RING, 3],
    ],
  ],
  ['more rings than needed', 12, 10, [[RING, 10]]],
  ['exactly enough rings', 1, 1, [[RING, 1]]],
] as const)('pays for lottery draws with rings first, then with diamonds: %s', (_, rings, times, paid) => {
  const cost = drawCost(RING, { id: DIAMONDS, count: 80 }, rings, times);
  expect(cost.map(({ id, count }) => [id, count])).toEqual(paid);
});

it("uses the ticket item and the background from the activity's tables", async () => {
  const record = LimitLotteryProxy.re.records.get()!;
  const { config } = record;
  Object.assign(record, { config: [{ ...config[0]!, lotteryItem: THREAD, imageBg: 'garden-day' }] });
  has(THREAD, 7);
  await driver.open('LimitLotteryView');
  await waitForText('viewRes1', '7');
  const { ui } = AppFacade.it.retrieveMediator('LimitLotteryView') as LimitLotteryView;
  const pictures = ui.children.filter((one) => one instanceof Image && one.skin.includes('bg'));
  expect(pictures).toEqual([ui.imgGround]);
  await driver.tap('btnSee');
  await driver.sees('CommonClothingActivityPreView');
  expect(ViewMgr.it.getMediator('CommonClothingActivityPreView')!.args[1]).toBe(ui.imgGround.skin);
  await driver.closeView('CommonClothingActivityPreView');
  await driver.closeView('LimitLotteryView');
  Object.assign(record, { config });
});

it('gives one free draw a day in the clothes lottery', async () => {
  await driver.until(() => lights('Free') && lights('Gain', 1));
  // `playerInfo` may be null for players who have never drawn.
  expect(LimitLotteryProxy.re.isFree({ ...LimitLotteryProxy.re.records.get()!, playerInfo: null })).toBe(true);
  await driver.open('LimitLotteryView');
  await driver.tap('btnOne');
  await driver.scroll('boxDraw', 120, 20);
  await closePrizeDialogs();
  await driver.until(() => !lights('Free'));
  expect(ownedCount(player, RIBBON)).toBe(1);

  UserLocalStore.setSkipLimitLottyAni(true);
  has(RING, 3);
  has(DIAMONDS, 600);
  await waitForText('restTen', '3');
  await driver.tap('btnTen');
  await waitForText('txtMsg', '要抽 10 次吗？');
  await waitForText('PetLotteryConfirmView/viewCost/lbFirst', '560');
  await waitForText('PetLotteryConfirmView/viewCost/lbSecond', '3');
  const won = ownedCount(player, DIAMONDS);
  await driver.tap('btnOK');
  await driver.until(() => ownedCount(player, RIBBON) === 11);
  // The ten draws cost 560 diamonds, but may also win diamonds in multiples of 60: check only the remainder.
  expect([ownedCount(player, RING), Math.abs(won - ownedCount(player, DIAMONDS) - 560) % 60]).toEqual([0, 0]);
  await closePrizeDialogs();
});

it('gives rings for the clothes lottery as rewards of tasks and packs', async () => {
  recordAction(player, 'wish', 1);
  await driver.until(() => lights('Gain', 0));
  await driver.tap('btnWishRing');
  await driver.tap('listTask/0/btnTake');
  await closeRewardDialog();
  await driver.tap('tab/1');
  await driver.tap('listGift/0/price');
  await closeRewardDialog();
  expect(ownedCount(player, RING)).toBe(2);
  await driver.until(() => !lights('Gain'));
  await driver.closeView('LimitLotteryActivityTaskDialog');

  has(RIBBON, 40);
  has(DRESS, 0);
  await driver.tap('btnExchangeShop');
  await driver.tap('list/0/btnExchange');
  await driver.tap('btnOK');
  await driver.until(() => ownedCount(player, DRESS) === 1);
  expect(ownedCount(player, RIBBON)).toBe(0);
});

it('refuses draws in the clothes lottery after its end', async () => {
  await closeViewsAbove('LimitLotteryView');
  const { activity } = LimitLotteryProxy.re.records.get()!;
  world.clock.leap(activity.endTime - world.clock.now());
  await expect(LimitLotteryProxy.re.sendLimitLottery(activity.activityId, 1)).rejects.toBeDefined();
  await waitForText('lbWhat', '领奖中');
  expect(await driver.text('lbTime')).not.toBe('00:00:00');
  // The fifth gift pack requires payments. After the end of the draws, its button doesn't open the recharge view.
  await driver.tap('btnWishRing');
  await driver.tap('tab/1');
  await driver.settle();
  await driver.scroll('listGift', 0, -500);
  await driver.tap('listGift/4/price');
  expect(top()).toBe('LimitLotteryActivityTaskDialog');
  // Rings only pay for draws, and the draws have ended: packs of rings are no longer sold.
  has(DIAMONDS, 200);
  await driver.scroll('listGift', 0, 500);
  await driver.tap('listGift/1/price');
  expect(top()).toBe('LimitLotteryActivityTaskDialog');
  await expect(LimitLotteryProxy.re.sendLimitLotteryBuy(activity.activityId, THREE_RINGS, 1)).rejects.toBeDefined();
  // The draws have ended, so today's free gift, a ring, is useless and doesn't light the badge.
  expect([lights('Gain'), RPMgr.isShow(`RP_${eOpenRefId.LimitLottery}`)]).toEqual([false, false]);
  world.clock.leap(2 * DAY);
  // Rings and ribbons are removed when the activity closes.
  expect([ownedCount(player, RING), ownedCount(player, RIBBON)]).toEqual([0, 0]);
  // Opening the view of a closed activity must not stop the city's music.
  await driver.until(() => top() === 'MainCityView');
  const stop = vi.spyOn(MusicManager.ins(), 'stopMusic');
  ViewMgr.it.push('LimitLotteryView');
  await driver.settle();
  expect([top(), stop.mock.calls.length]).toEqual(['MainCityView', 0]);
});
