import { afterAll, expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { packRows } from '#features/activities/activity/goodsRows';
import { NOT_FOR_SALE } from '#features/activities/activity/RowRules';
import { readActivityRows } from '#features/activities/activity/readActivityRows';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { ShopItemBuyType } from '#framework/enums/shops';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdPayType, CmdRankType, TaskState } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, closeRewardsAbove, startTestGame, waitForText } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import { activityFiles } from '#world/kit/activity/files';
import { calendar } from '#world/kit/calendar';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { normalClothingBadgePath } from './badges';
import { NormalClothingProxy } from './NormalClothingProxy';
import {
  ExchangeCategory,
  NORMAL_CLOTHING_TOKEN,
  toNormalClothingExchange,
  toNormalClothingPack,
  toNormalClothingWare,
} from './NormalClothingRules';
import { normalClothingTaskRef } from './tables';

const WARE = 212401;
const { CLOTHING_POINTS } = eCURRENCY_INITIAL_TYPE;
const [FIRST, SECOND, THIRD, LAST] = [2, 3, 4, 6];
const [DAILY, MONEY] = [1, 3];
const TASKS = [
  ['flower', 6],
  ['useItem', 60],
  ['recruit', 30],
  ['hire', 300],
  ['celebrate', 6],
] as const;

/** Add a second event of the same type, which starts one day after the first. Its shop sells ten boxes at once. */
const file = activityFiles.get('outfitSwallow')!;
const ten = { idRef: 1, reward: `1_${WARE}_10`, cost: '1_100002_400', buyType: 3, useReward: '1_207014_10' };
activityFiles.set('another', { ...file, id: 99_072, tables: { ...file.tables, normalClothingShopRef: [ten] } });
afterAll(() => void activityFiles.delete('another'));
const { world, player } = await startTestGame((world) => {
  calendar.lines = [...calendar.lines, { activity: 'another', from: 88, runs: 12, awards: 1 }];
  advanceToMondayNoon(world, 86);
  setStartLevel(world, 26);
});
const { re } = NormalClothingProxy;
const top = (): string | undefined => driver.views().at(-1);
const id = (nth = 0): string => re.records.ids[nth]!;
const record = (nth = 0) => re.records.get(id(nth))!;
const hasBadge = (nth: number, ...steps: string[]): boolean => RPMgr.isShow(normalClothingBadgePath(id(nth), ...steps));

it.each([
  ['none with a daily limit of 0', ShopItemBuyType.DAILY, 0],
  ['any number of goods without a limit', ShopItemBuyType.NO_LIMIT, undefined],
])('calculates how many goods the player can buy: %s', (_, buyType, left) => {
  const ware = toNormalClothingWare({ idRef: 1, reward: '', cost: '', useReward: '', canBuyLimit: 0, buyType });
  const [row] = packRows([{ ...ware, name: '' }], { count: () => 0, buy: async () => {} });
  expect(row?.left).toBe(left);
});

it.each<[string, object, unknown, number]>([
  ['a free pack, even if its row contains a cost', { type: 0, cost: '1_100002_5' }, 'free', 1],
  ['a pack for real money', { type: 1, productId: 7 }, { product: 7 }, 1],
  ["a pack for real money can't be bought without a product", { type: 1 }, 'free', 0],
  ["a free pack can't be bought if it has a product", { type: 0, productId: 7 }, { product: 7 }, 0],
])('returns the price of a pack and how many are left: %s', (_, row, price, left) => {
  const pack = { refId: 1, name: '', type: 0, productId: 0, cost: '', reward: '', limitCount: 1, resetType: 1 };
  const [shown] = packRows([toNormalClothingPack({ ...pack, ...row })], { count: () => 0, buy: async () => {} });
  expect([shown?.price, shown?.left]).toEqual([price, left]);
});

it('offers no goods with an exchange limit of 0', () => {
  const row = { refId: 1, place: ExchangeCategory.shop, needActive: '', reward: '', exchangeCount: 0, buyType: 2 };
  expect(toNormalClothingExchange(row).most).toBe(NOT_FOR_SALE);
});

it("reads tasks whose navigation target isn't a number", () => {
  const refs = { normalClothingTaskRef: [{ refId: 1, targetLocation: 'none' }] };
  expect(readActivityRows({ refs }, normalClothingTaskRef)).toHaveLength(1);
});

it('lets the player earn two pieces of the outfit without paying', async () => {
  await driver.until(() => re.records.ids.length === 1 && record().isKnown);
  for (let day = 1; day <= 12; day++) {
    await re.requestNormalClothingDirectBuy(id(), DAILY);
    await closeRewardDialog();
    await expect(re.requestNormalClothingDirectBuy(id(), DAILY)).rejects.toBeDefined();
    if (day < 12) await skipToMidnight(world);
  }
  for (const [what, count] of TASKS) recordAction(player, what, count);
  await driver.until(() => hasBadge(0, 'task'));
  for (const { refId } of record().quests) {
    await re.requestNormalClothingTakeTaskReward(id(), refId);
    await closeRewardDialog();
  }
  await driver.until(() => !hasBadge(0, 'task') && hasBadge(0, 'use'));
  expect([ownedCount(player, NORMAL_CLOTHING_TOKEN), ownedCount(player, WARE)]).toEqual([60, 24]);

  await driver.open('NormalClothingUseDialog', id());
  await driver.tap('btnAllUse');
  await driver.sees('ItemRewardDialog');
  // Ranking points are shown together with the reward, but aren't added to the bag.
  expect(await driver.text('lbExtraReward')).toBe('衣韵+240');
  await closeRewardDialog();
  await driver.closeView('NormalClothingUseDialog');
  expect([ownedCount(player, NORMAL_CLOTHING_TOKEN), ownedCount(player, CLOTHING_POINTS)]).toEqual([300, 0]);

  await expect(re.requestNormalClothingExchange(id(), SECOND)).rejects.toBeDefined();
  await driver.open('NormalClothingMainView', id());
  await driver.tap('btnTips');
  expect(await driver.text('CommonHelpDialog')).not.toContain('<br');
  await driver.closeView('CommonHelpDialog');
  for (const piece of [FIRST, SECOND]) {
    await driver.tap(`listPiece/${piece - FIRST}/btnBuy`);
    await driver.tap('btnConfirm');
    await closeRewardsAbove('NormalClothingMainView');
  }
  expect([ownedCount(player, NORMAL_CLOTHING_TOKEN), ownedCount(player, 501150), ownedCount(player, 503150)]).toEqual([
    60, 1, 1,
  ]);
});

it('lets the player get the last three pieces of the outfit for 1,200 diamonds', async () => {
  const diamonds = ownedCount(player, DIAMONDS);
  grant(player, [{ id: DIAMONDS, count: 1200 }]);
  await re.requestNormalClothingBuy(id(), 1, 30);
  await closeRewardDialog();
  await re.requestNormalClothingUse(id(), 1, 30);
  await closeRewardDialog();
  for (let piece = THIRD; piece <= LAST; piece++) {
    await re.requestNormalClothingExchange(id(), piece);
    await closeRewardsAbove('NormalClothingMainView');
  }
  expect([ownedCount(player, NORMAL_CLOTHING_TOKEN), ownedCount(player, DIAMONDS)]).toEqual([0, diamonds]);
});

it("resets tasks that are missing in the server's response", async () => {
  record().taskInfos.patch({ taskRefId: 99, state: TaskState.Finished, progress: 1 });
  await re.requestNormalClothingTaskInfo(id());
  expect(record().taskInfos.get(99)).toBeUndefined();
});

it('keeps the progress of two parallel events separate', async () => {
  expect(record(1).isKnown).toBe(true);
  expect([0, 1].map((nth) => record(nth).exchangeItem.of(FIRST))).toEqual([1, 0]);
  await driver.until(() => !hasBadge(0, 'gift', 'direct') && hasBadge(1, 'gift', 'direct'));
  await re.requestNormalClothingDirectBuy(id(1), DAILY);
  await closeRewardDialog();
  await driver.until(() => !hasBadge(1, 'gift', 'direct'));
  simulatePayment(player, 1006, CmdPayType.normalClothingType, `${MONEY}`);
  await closeRewardDialog();
  expect([0, 1].map((nth) => record(nth).directBuyInfos.of(MONEY))).toEqual([1, 0]);
  await driver.until(() => hasBadge(1, 'use'));
  await re.requestNormalClothingUse(id(1), 1, ownedCount(player, WARE));
  await closeRewardDialog();
  expect(ownedCount(player, WARE)).toBe(0);
});

it('scrolls to the piece of the outfit that the player can get next', async () => {
  await driver.open('NormalClothingMainView', id(1));
  await driver.settle();
  const { bands, exchangeItem, exchanges } = record(1);
  const more = [20, 21].map((refId) => ({ ...exchanges.find((one) => one.refId === LAST)!, refId }));
  const few = Array.from({ length: 12 }, (_, place) => ({ ...bands[1]!, rank1: place + 1, rank2: place + 1 }));
  exchangeItem.patch([FIRST, SECOND, THIRD, THIRD + 1, LAST].map((refId) => ({ refId, exchangeCount: 1 })));
  re.records.keep(id(1), { exchanges: [...exchanges, ...more], bands: few });
  await driver.tap('listPiece/5/btnBuy');
  await driver.closeView('NormalClothingMainView');
  vi.spyOn(RankProxy.re, 'myRankVO').mockReturnValue({ getRank: () => 9, getValue: () => 1 } as never);
  await driver.open('NormalClothingRankDialog', id(1));
  await waitForText('list/8/lbPlaces', '第9名');
  await driver.closeView('NormalClothingRankDialog');
  vi.mocked(RankProxy.re.myRankVO).mockRestore();
  re.records.keep(id(1), { exchanges, bands });
  await re.requestNormalClothingInfo(id(1));
  await driver.open('NormalClothingMainView', id());
});

it('stops selling goods when the play phase of the event ends', async () => {
  await driver.open('NormalClothingGiftDialog', id(1));
  await driver.settle();
  const ask = vi.spyOn(re, 'requestNormalClothingInfo');
  const now = TimerUtils.serverTime;
  Object.assign(record(1).activity, { endTime: now, awardStartTime: now });
  await driver.advance(1000);
  expect(await driver.text('list/0/lbLeft')).toBe(Language.p510);
  expect(ask).toHaveBeenCalledWith(id(1));
  await driver.closeView('NormalClothingGiftDialog');
});

it('lets the player claim the reward for the own rank after the play phase', async () => {
  await expect(re.requestNormalClothingTakeRankReward(id())).rejects.toBeDefined();
  await skipToMidnight(world);
  await waitForText('timeLine/lbWhat', '领奖中');
  await driver.tap('btnGift');
  expect(top()).toBe('NormalClothingMainView');
  await expect(re.requestNormalClothingBuy(id(), 1, 1)).rejects.toBeDefined();
  // Boxes can still be opened after the play phase, but no longer bring ranking points.
  const tokens = ownedCount(player, NORMAL_CLOTHING_TOKEN);
  grant(player, [{ id: WARE, count: 1 }]);
  await driver.tap('imgUse');
  await driver.tap('btnAllUse');
  await closeRewardDialog();
  await driver.closeView('NormalClothingUseDialog');
  expect([ownedCount(player, WARE), ownedCount(player, NORMAL_CLOTHING_TOKEN) - tokens]).toEqual([0, 10]);
  await driver.until(() => hasBadge(0, 'rank'));
  await driver.tap('btnRankReward');
  await driver.until(() => !!RankProxy.re.myRankVO(CmdRankType.normalClothingActivity));
  await waitForText('lbScore', '540');
  await driver.tap('list/1/btnTake');
  await closeRewardDialog();
  await driver.until(() => !hasBadge(0, 'rank'));
  await expect(re.requestNormalClothingTakeRankReward(id())).rejects.toBeDefined();

  await skipToMidnight(world, 70 - 12);
  await driver.until(() => re.records.ids.length === 1 && record().isKnown);
  expect(driver.views()).not.toContain('NormalClothingMainView');
  expect([
    record().exchangeItem.of(FIRST),
    ownedCount(player, WARE),
    ownedCount(player, NORMAL_CLOTHING_TOKEN),
  ]).toEqual([1, 0, 0]);
});
