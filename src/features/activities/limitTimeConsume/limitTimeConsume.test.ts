import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NetRefusal } from '#framework/net/NetRefusal';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { CmdRedPointType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame } from '#tests/driver/play';
import { DAY, HOUR } from '#world/Clock';
import { DIAMONDS, grant, MONEY, ownedCount } from '#world/kit/goods';
import { REGULAR_BOTS_PER_SERVER } from '#world/kit/people';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { LimitTimeConsumeProxy } from './LimitTimeConsumeProxy';
import type { LimitTimeConsumeShopDialog } from './view/LimitTimeConsumeShopDialog';

const [CLOUD, STAR, POINTS, TICKETS, TITLE, INCOME_CARD] = [211611, 211612, 211616, 200118, 141602, 200011];
const ID = '1316000';
const PATH = `RP_${eOpenRefId.limitTimeConsume}.RP_${eOpenRefId.limitTimeConsume1}`;

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 11);
  setStartLevel(world, 11);
});

const { re } = LimitTimeConsumeProxy;
/** Waits until the contest's badge is lit (`true`) or hidden. Badges update with a delay. */
const waitForBadge = (on: boolean): Promise<void> => driver.until(() => RPMgr.isShow(PATH) === on);

it('shows a badge while a lamp can be bought for gold', async () => {
  await waitForBadge(true);
  await driver.open('LimitTimeConsumeShopDialog', [ID]);
  const { tab } = (ViewMgr.it.getMediator('LimitTimeConsumeShopDialog') as LimitTimeConsumeShopDialog).ui;
  expect(RPMgr.isShowByNode(tab.items[0]!)).toBe(true);
  grant(player, [{ id: MONEY, count: 500_000 }]);
  await re.sendLimitRankActivityBuy(ID, CLOUD, 10);
  await closeRewardDialog();
  await waitForBadge(false);
  expect(RPMgr.isShowByNode(tab.items[0]!)).toBe(false);
  await driver.closeView('LimitTimeConsumeShopDialog');
  await expect(re.sendLimitRankActivityBuy(ID, CLOUD, 1)).rejects.toBeDefined();
  for (const show of [true, false]) {
    const infos = [{ type: CmdRedPointType.LimitRankRed, show, extInfo: [{ id: '1', show }] }];
    player.tell(CmdCode.RedPointChangeBc, { infos });
    await waitForBadge(show);
  }
});

it('adds the player to the contest ranking after the first lamp was used', async () => {
  grant(player, [{ id: DIAMONDS, count: 5000 }]);
  await driver.open('LimitTimeConsumeView', ID);
  expect(await driver.text('titleName')).toBe('万灯会');
  await driver.tap('btnShop');
  await driver.tap('list/1/btnBuy');
  await driver.tap('btnOK');
  await closeRewardDialog();
  expect(ownedCount(player, STAR)).toBe(1);
  await driver.closeView('LimitTimeConsumeShopDialog');

  await driver.tap('btnEnter');
  await driver.settle();
  expect([re.getInfo(ID)!.rank.length, re.getInfo(ID)!.place]).toEqual([REGULAR_BOTS_PER_SERVER, 0]);
  await driver.tap('btnChoose');
  await driver.tap('list/1');
  await driver.sees('LimitTimeConsumeRankView');
  expect(await driver.text('lbItem')).toBe('星灯');
  await driver.tap('btnUse');
  await closeRewardDialog();
  expect([ownedCount(player, STAR), ownedCount(player, POINTS)]).toEqual([0, 30]);
  await driver.settle();
  expect(await driver.text('own/lbScore')).toBe('灯火 60');
  expect(Number(await driver.text('own/lbPlace'))).toBeLessThanOrEqual(REGULAR_BOTS_PER_SERVER);
  grant(player, [{ id: STAR, count: 2 }]);
  await driver.settle();
  await driver.tap('btnUse');
  await driver.sees('CommonUseConfirmDialog');
  await driver.closeView('CommonUseConfirmDialog');
});

it('updates the open contest ranking when bots overtake the player', async () => {
  const { place } = re.getInfo(ID)!;
  world.clock.leap(12 * HOUR);
  await driver.advance(20_000);
  await driver.until(() => re.getInfo(ID)!.place > place);
  await driver.settle();
  expect(Number(await driver.text('own/lbPlace'))).toBeGreaterThan(place);
  await driver.closeView('LimitTimeConsumeRankView');
});

it('exchanges contest points for rewards only while the player has enough points', async () => {
  const before = ownedCount(player, TICKETS);
  await re.sendLimitRankActivityExchange(ID, '1_1', 1);
  await closeRewardDialog();
  expect([ownedCount(player, TICKETS) - before, ownedCount(player, POINTS)]).toEqual([1, 0]);
  await expect(re.sendLimitRankActivityExchange(ID, '1_1', 1)).rejects.toBeDefined();
  expect(re.getInfo(ID)!.exchangesLeft(re.getInfo(ID)!.exchanges[0]!)).toBe(19);
});

it("finds no running contest if the table of contest types can't be read", () => {
  const contest = re.getInfo(ID)!;
  const { types } = contest;
  Object.assign(contest, { types: [] });
  expect(re.getActivityId(1)).toBeNull();
  Object.assign(contest, { types });
});

it('grants the rank reward of an ended contest only once', async () => {
  await re.sendLimitRankActivityBuy(ID, 211614, 9);
  await closeRewardDialog();
  await re.sendLimitRankActivityUse(ID, 211614, 9);
  await closeRewardDialog();
  await expect(re.sendLimitRankActivityReward(ID)).rejects.toBeDefined();
  await driver.closeView('LimitTimeConsumeView');

  await driver.open('LimitTimeConsumeShopDialog', [ID]);
  world.clock.leap(2 * DAY);
  await DynamicActivityProxy.re.sendCmdGetDynamicActivityInfoReqMsg();
  await driver.settle();
  await waitForBadge(true);
  // Lamps no longer give score, so the lamp shop must have closed.
  await driver.until(() => !driver.views().includes('LimitTimeConsumeShopDialog'));
  expect(re.getInfo(ID)!.place).toBe(1);
  await driver.open('LimitTimeConsumeRankRewardDialog', ID);
  await driver.settle();
  // The first request for the ranking fails: the client must retry it.
  vi.spyOn(re, 'sendLimitRankActivityRankInfo').mockRejectedValueOnce(new NetRefusal(1));
  await driver.tap('list/0/btnTake');
  await closeRewardDialog();
  await waitForBadge(false);
  expect(re.getInfo(ID)!.alreadyReceived).toBe(true);
  expect(JSON.stringify(player.record.features)).toContain(`${TITLE}`);
  await expect(re.sendLimitRankActivityReward(ID)).rejects.toBeDefined();

  const owed = vi.fn();
  world.events.on('owed', owed);
  const unlit = ownedCount(player, STAR);
  world.clock.leap(DAY);
  await driver.until(() => re.getActivityIds().length === 0);
  expect([ownedCount(player, POINTS), ownedCount(player, STAR)]).toEqual([0, 0]);
  expect(owed).toHaveBeenCalledWith(player, '万灯会', [{ id: INCOME_CARD, count: 2 * unlit }]);
});
