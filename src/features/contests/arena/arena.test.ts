import { beforeEach, expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { stage } from '#engine/Stage';
import { FightProxy } from '#features/story/battle/FightProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { NetRefusal } from '#framework/net/NetRefusal';
import { MathUtil } from '#framework/util/MathUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import { HOUR } from '#world/Clock';
import { grant, ownedCount } from '#world/kit/goods';
import { powerOf, recalculatePower, talentsOf } from '#world/kit/partners';
import { Client } from '#world/testing/Client';
import { setStartLevel } from '#world/testing/past';
import type { ArenaPlayerVO } from './ArenaPlayerVO';
import { ArenaProxy } from './ArenaProxy';
import { arenaCtrl, TICKET_BADGE } from './badges';
import { arenaRanking, arenaRankOf, sendArenaRank, swapArenaRanks } from './world/arenaKit';

const [TICKET, COIN] = [100026, 100027];

const { player, world } = await startTestGame((one) => setStartLevel(one, 30));
vi.spyOn(gameHooks, 'showTips').mockImplementation(() => {});

const top = (): string | undefined => driver.views().at(-1);

const isResting = (): boolean => ViewMgr.it.getMediator('ArenaMainDialog')!.ui.imgRefresh.disabled;

function hold(deeds: number): void {
  player.record.items[TICKET] = 0;
  grant(player, [{ id: TICKET, count: deeds }]);
}

beforeEach(async () => {
  while (driver.views().length > 1) await driver.closeView(top()!);
  hold(8);
  await driver.open('ArenaMainDialog');
  await driver.until(() => ArenaProxy.re.arenaPlayerVOs.length > 0);
  await driver.settle();
});

it('moves the player up to the rank of a beaten opponent', async () => {
  expect(await driver.text('lbMyRank')).toBe('第300名');
  const [first] = ArenaProxy.re.arenaPlayerVOs;
  await driver.tap('listEnemy/0/imgBattle');
  await driver.sees('FightView');
  await driver.tap('skipBtn');
  await driver.sees('ArenaSucDialog');
  expect(await driver.text('lbRankMun')).toBe(`${300 - first!.currRank}`);
  await driver.settle();
  // A tap anywhere closes the result dialog, even a tap on a label.
  const { x, y } = ViewMgr.it.getMediator('ArenaSucDialog')!.ui.lbRankMun.localToGlobal({ x: 1, y: 1 });
  for (const kind of ['down', 'up'] as const) stage.pointer(kind, x, y);
  await driver.sees('ArenaMainDialog');
  // The list now contains new opponents: four of them rank above the player.
  const isAbove = ({ currRank }: ArenaPlayerVO): boolean => currRank < first!.currRank;
  await driver.until(() => ArenaProxy.re.arenaPlayerVOs.filter(isAbove).length === 4);
  expect([arenaRankOf(player), await driver.text('lbMyRank')]).toEqual([first!.currRank, `第${first!.currRank}名`]);

  const seat = await driver.text('lbMyGallery');
  await driver.tap('btnWarReport');
  await driver.until(() => ArenaProxy.re.arenaChallengeHistoryVOs.length > 0);
  const report = await driver.text('listResult/0');
  expect(report).toContain(first!.nickname);
  expect(report).toContain(seat);
  await driver.tap('listResult/0/btnPlayback');
  await driver.sees('FightView');
  await driver.tap('skipBtn');
  await driver.sees('ArenaWarreportDialog');
});

it('pays out the earned arena coins and resets the counter', async () => {
  swapArenaRanks(player, player.id, arenaRanking(player)[239]!);
  await ArenaProxy.re.sendArenaTakeReward().catch(() => {});
  await driver.settle();
  while (driver.views().length > 2) await driver.closeView(top()!);
  const before = ownedCount(player, COIN);
  world.clock.leap(5 * HOUR);
  await ArenaProxy.re.sendArenaInfo();
  expect(await driver.text('labCur')).toBe('100');
  await driver.tap('btnTake');
  await closeRewardDialog();
  expect([ownedCount(player, COIN) - before, await driver.text('labCur')]).toEqual([100, '0']);
});

it.each([
  [7, 5, 'ArenaFastRewardDialog'],
  [3, 3, 'CommonAlertDialog'],
])('with %i tickets, wins %i challenges at once; the next attempt opens %s', async (deeds, fights, next) => {
  hold(deeds);
  swapArenaRanks(player, player.id, arenaRanking(player)[199]!);
  await ArenaProxy.re.sendArenaInfo();
  await ArenaProxy.re.sendArenaMatch(1, true);
  await driver.settle();
  await driver.scroll('listEnemy', -600, 0);
  await driver.tap('listEnemy/btnFast');
  await driver.sees('ArenaFastRewardDialog');
  await driver.settle();
  expect([await driver.text('lbCount'), await driver.text('lbLastCount')]).toEqual([`${fights}`, `${deeds - fights}`]);
  expect(await driver.text('ArenaFastRewardDialog/listReward')).toContain(`合计\n${20 * fights}`);
  await driver.tap('ArenaFastRewardDialog/btnFast');
  await driver.settle();
  await driver.sees(next);
  expect(ownedCount(player, TICKET)).toBe(0);
});

it('shows the ranks and galleries of both players after a lost challenge', async () => {
  await driver.open('ArenaLoseDialog');
  const seats = ['lbRank', 'lbRankName', 'lbEnemyRank', 'lbEnemyRankName'].map((label) => driver.text(label));
  expect(await Promise.all(seats)).toEqual(['第152名', '清谈廊', '第136名', '妙语廊']);
});

it('offers to buy tickets if the player starts a challenge without any', async () => {
  expect(RPMgr.isShow(arenaCtrl.path(TICKET_BADGE))).toBe(true);
  hold(0);
  await driver.until(() => !RPMgr.isShow(arenaCtrl.path(TICKET_BADGE)));
  await driver.tap('listEnemy/0/imgBattle');
  await driver.sees('CommonAlertDialog');
  expect(FightProxy.re.isRequestFight).toBe(false);
});

it('ends the pending battle request when the server refuses a challenge', async () => {
  await expect(ArenaProxy.re.sendArenaChallenge(-1)).rejects.toBeDefined();
  await driver.until(() => !FightProxy.re.isRequestFight);
  expect(top()).toBe('ArenaMainDialog');
});

it('refreshes the opponents when the server refuses a challenge', async () => {
  const [near] = ArenaProxy.re.arenaPlayerVOs;
  swapArenaRanks(player, near!.playerId, arenaRanking(player).at(-1)!);
  await driver.tap('listEnemy/0/imgBattle');
  await driver.until(() => ArenaProxy.re.arenaPlayerVOs[0]!.currRank === arenaRanking(player).length);
  expect([top(), ownedCount(player, TICKET)]).toEqual(['ArenaMainDialog', 8]);
});

it('disables the refresh button for a while only if new opponents were loaded', async () => {
  vi.spyOn(ArenaProxy.re, 'sendArenaMatch').mockRejectedValueOnce(new NetRefusal(1));
  await driver.tap('imgRefresh');
  await driver.settle();
  expect(isResting()).toBe(false);
  await driver.tap('imgRefresh');
  await driver.until(isResting);
});

it('updates the displayed rank when a broadcast changes it', async () => {
  const before = arenaRankOf(player);
  swapArenaRanks(player, player.id, arenaRanking(player)[before + 4]!);
  sendArenaRank(player);
  await waitForText('lbMyRank', `第${before + 5}名`);
  const { lastRewardTime } = ArenaProxy.re.vo!;
  driver.answer(CmdCode.ArenaRankBc, { currRank: 0, playerVO: { autoRewardTime: lastRewardTime + 1 } });
  await waitForText('lbMyRank', Language.p174);
  // A broadcast without `lastRewardTime` keeps the last value.
  expect(ArenaProxy.re.vo).toMatchObject({ lastRewardTime, autoRewardTime: lastRewardTime + 1 });
});

it("updates the player's displayed power when partners level up", async () => {
  for (const talent of talentsOf(player)) talent.level! += 50;
  recalculatePower(player);
  await waitForText('lbPower', `${Language.y50} ${MathUtil.brief(powerOf(player))}`);
});

it('moves the last player up one rank when a newcomer takes the last rank', async () => {
  const last = arenaRanking(player).length;
  if (arenaRankOf(player) < last) swapArenaRanks(player, player.id, arenaRanking(player)[last - 1]!);
  sendArenaRank(player);
  await waitForText('lbMyRank', `第${last}名`);
  const [client] = await Client.enter(world, 'newcomer');
  await client.send(CmdCode.ArenaInfo);
  await waitForText('lbMyRank', `第${last - 1}名`);
});
