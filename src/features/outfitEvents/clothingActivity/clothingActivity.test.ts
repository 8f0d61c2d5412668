import { afterAll, expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { NOT_FOR_SALE } from '#features/activities/activity/RowRules';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { Day } from '#framework/constants';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { NetRefusal } from '#framework/net/NetRefusal';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdPayType, CmdRankType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, closeRewardsAbove, startTestGame, waitForText } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import { activityFiles } from '#world/kit/activity/files';
import { grant, ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { dyClothingActivityCtrl } from './badges';
import { ClothingActivityProxy } from './ClothingActivityProxy';
import { CLOTHING_ACTIVITY_TOKEN, toClothingExchange } from './ClothingActivityRules';
import { exchangeCounter } from './exchangeCounter';

const WARE = 212401;
const SUIT = 1;
const SHAWL = 503145;
const [SIX_AT_ONCE, GIFT_OF_CHARGE] = [2, 3];
const [GIFT_OF_DAY, FOR_DIAMONDS, FOR_MONEY] = [1, 2, 3];

/**
 * Define the content of the boxes (`useReward`) in all rows of the shop, even in rows that sell several boxes at once.
 */
const file = activityFiles.get('outfitPhoenix')!;
const rows = file.tables.specialCodeShopRef!.map((row) => ({ useReward: '1_207001_10,1_100064_10', ...row }));
/** Add silk to the goods for tokens, as an example of goods that aren't clothes. */
const silk = { refId: 7, type: 2, needActive: '1_207001_5', reward: '1_200068_1', exchangeCount: 20 };
const exchanges = [silk, ...file.tables.specialCodeExchangeRef!];
const tables = { ...file.tables, specialCodeShopRef: rows, specialCodeExchangeRef: exchanges };
activityFiles.set('outfitPhoenix', { ...file, tables });
afterAll(() => void activityFiles.set('outfitPhoenix', file));

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 30);
  setStartLevel(world, 26);
});
const { re } = ClothingActivityProxy;
const top = (): string | undefined => driver.views().at(-1);
const id = (): string => re.records.ids[0]!;
const hasBadge = (...path: string[]): boolean => RPMgr.isShow(dyClothingActivityCtrl.path(...path));

const PIECES = [2, 3, 4, 5, 6];
it.each([
  ['the suit, if the player has all its pieces', PIECES, [SUIT, ...PIECES]],
  ['all pieces, if the player has the suit', [SUIT], [SUIT, ...PIECES]],
  ['only the exchanged pieces, if one is missing', PIECES.slice(1), PIECES.slice(1)],
])('stops offering clothes that the player already got for tokens: %s', (_, exchanged, gone) => {
  const goods = re.records.get()!.exchanges.map(toClothingExchange);
  const count = exchangeCounter(goods, (refId) => Number(exchanged.includes(refId)));
  expect(goods.filter(({ most, refId }) => count(refId) >= most).map(({ refId }) => refId)).toEqual(gone);
});

it('offers no goods with an exchange limit of 0', () => {
  expect(toClothingExchange({ ...silk, exchangeCount: 0 }).most).toBe(NOT_FOR_SALE);
});

it('gives the player free boxes that contain tokens', async () => {
  await driver.until(() => !!re.records.get()?.isKnown && hasBadge('shop', 'tab1'));
  await driver.open('ClothingActivityView');
  await driver.tap('listPiece/0/imgPiece');
  await driver.sees('ItemInfoDialog');
  await driver.closeView('ItemInfoDialog');
  await driver.tap('btnReward');
  for (let free = 0; free < 3; free++) {
    await driver.tap('list/0/btnBuy');
    await closeRewardDialog();
  }
  expect(ownedCount(player, WARE)).toBe(8);
  await driver.until(() => !hasBadge('shop', 'tab1') && hasBadge('shop', 'tab3'));
  await expect(re.sendClothingActivityBuy(1, id(), true)).rejects.toBeDefined();
  await driver.tap('tab/2');
  await driver.tap('list/0/btnBuy');
  await driver.tap('btnOK');
  await closeRewardDialog();
  expect([ownedCount(player, WARE), ownedCount(player, CLOTHING_ACTIVITY_TOKEN)]).toEqual([7, 10]);
  for (const refId of [SIX_AT_ONCE, GIFT_OF_CHARGE]) {
    await re.sendClothingActivityUse(refId, id(), 1);
    await closeRewardDialog();
  }
  expect([ownedCount(player, WARE), ownedCount(player, CLOTHING_ACTIVITY_TOKEN)]).toEqual([5, 30]);
  await expect(re.sendClothingActivityUse(1, id(), 0)).rejects.toBeDefined();
  await expect(re.sendClothingActivityUse(1, id(), 8)).rejects.toBeDefined();
  await driver.closeView('ClothingActivityShopDialog');
  await skipToMidnight(world);
  await driver.until(() => hasBadge('shop', 'tab1') && re.records.get()!.freeItem.of(1) === 0);
  expect(re.records.get()!.freeItem.of(2)).toBe(1);
});

it('updates the countdown when the event is extended', async () => {
  const { activity } = re.records.get()!;
  const { serverTime } = TimerUtils;
  const prolonged = Object.create(activity, { endTime: { value: serverTime + 40 * Day } });
  AppFacade.it.eventAll(DynamicActivityNames.ACTIVITY_ADD_UPDATE, prolonged);
  await driver.settle();
  expect(await driver.text('timeLine/lbTime')).toMatch(/^(39|40)天/);
});

it('increases the purchase count of a daily pack with each purchase', async () => {
  const counts = () => re.records.get()!.directBuyInfos;
  await re.sendClothingActivityDirectBuyReq(GIFT_OF_DAY, id(), 1);
  await closeRewardDialog();
  grant(player, [{ id: 100002, count: 800 }]);
  for (const count of [1, 2]) {
    await re.sendClothingActivityDirectBuyReq(FOR_DIAMONDS, id(), 1);
    await closeRewardDialog();
    expect(counts().of(FOR_DIAMONDS)).toBe(count);
  }
  await re.sendClothingActivityBuy(1, id(), true, 2);
  await closeRewardDialog();
  await driver.until(() => !hasBadge('shop', 'tab1'));
  await driver.open('ClothingActivityShopDialog');
  simulatePayment(player, 1006, CmdPayType.specialCode, `${FOR_MONEY}`);
  await closeRewardDialog();
  expect(counts().of(FOR_MONEY)).toBe(1);
  // Payments that bring 60 VIP experience on one day unlock a free gift, which can be claimed once.
  await waitForText('list/0/lbName', '今日充值礼');
  await driver.until(() => hasBadge('shop', 'tab1'));
  await driver.tap('list/0/btnBuy');
  await closeRewardDialog();
  await driver.until(() => !hasBadge('shop', 'tab1'));
  await driver.closeView('ClothingActivityShopDialog');
  await expect(re.sendClothingActivityTakeFirstChargeReward(id())).rejects.toBeDefined();
});

it('lets the player exchange tokens for the suit after the shop has closed', async () => {
  grant(player, [{ id: CLOTHING_ACTIVITY_TOKEN, count: 600 - ownedCount(player, CLOTHING_ACTIVITY_TOKEN) }]);
  await driver.until(() => hasBadge('btnExchangeClothing'));
  // Number of tokens in the player's unopened boxes, 10 in each. The server opens these boxes after the play phase.
  const left = 10 * ownedCount(player, WARE);
  await driver.tap('btnRank');
  await waitForText('lbScore', '30');
  await skipToMidnight(world, 11);
  await driver.until(() => re.records.get()?.activity.isOver === true);
  // When the play phase ends, the open rank dialog must refresh the player's reward. After the claim, this test makes
  // one refresh fail, and the client must retry.
  const owed = (): boolean =>
    RankProxy.re.myRankVO(CmdRankType.clothingActivity)?.getExtraInfo()?.canReceivedReward === 1;
  await driver.until(owed);
  await driver.settle();
  vi.spyOn(RankProxy.re, 'sendRankInfo').mockRejectedValueOnce(new NetRefusal(1));
  await driver.tap('list/3/btnTake');
  await closeRewardDialog();
  await driver.advance(10_000);
  await driver.until(() => !owed());
  await driver.closeView('ClothingActivityRankDialog');
  await driver.tap('btnReward');
  expect(top()).toBe('ClothingActivityView');
  await expect(re.sendClothingActivityBuy(1, id(), true)).rejects.toBeDefined();
  await expect(re.sendClothingActivityUse(1, id(), 1)).rejects.toBeDefined();
  await driver.until(() => !hasBadge('btnExchangeClothing'));
  // Give the player a piece of the suit: the view then warns that the player already owns part of the suit.
  grant(player, [{ id: SHAWL, count: 1 }]);
  await driver.until(() => ItemProxy.re.getCount(SHAWL) === 1);
  await driver.tap('btnExchange');
  await driver.tap('CommonAlertDialog/btnCancel');
  expect(ownedCount(player, CLOTHING_ACTIVITY_TOKEN)).toBe(600 + left);
  await driver.tap('btnExchange');
  await driver.tap('CommonAlertDialog/btnConfirm');
  await closeRewardsAbove('ClothingActivityView');
  expect([ownedCount(player, 501145), ownedCount(player, 508145), ownedCount(player, CLOTHING_ACTIVITY_TOKEN)]).toEqual(
    [1, 1, left],
  );
  await waitForText('btnExchange', '已经换走啦');
  await expect(re.sendClothingActivityExchange(id(), SUIT, 1)).rejects.toBeDefined();
  await skipToMidnight(world);
  await driver.until(() => !driver.views().includes('ClothingActivityView'));
  expect([re.records.get(), ownedCount(player, WARE)]).toEqual([undefined, 0]);
});
