import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RankActivityTitleRefMgr } from '#features/contests/rankContest/ContestRefs';
import type { DyRankActivityNewView } from '#features/contests/rankContest/view/DyRankActivityNewView';
import { gameHooks } from '#framework/hooks';
import { SocketMgr } from '#framework/net/SocketMgr';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdDynamicBanquetInfoRspMsg } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame, waitForText } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import type { BanquetDialogUI } from '#ui/banquet/BanquetDialog';
import type { BanquetViewUI } from '#ui/banquet/BanquetView';
import { DAY, MINUTE } from '#world/Clock';
import { DIAMONDS, ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { BanquetProxy } from './BanquetProxy';
import { banquetBadges } from './badges';

/** The tests start on the last day of the earnings contest. Its winner gets seat 1 at the banquet. */
const { world, player } = await startTestGame((one) => {
  advanceToMondayNoon(one, 5);
  setStartLevel(one, 30);
});
const { re } = BanquetProxy;

it('rewards the player once for asking a contest winner for advice', async () => {
  expect([re.isBanquetDisappear(), re.seatOf(1)]).toEqual([false, undefined]);
  // The earnings contest ends; its rewards can be claimed for a day.
  await skipToMidnight(world);
  await driver.open('DyRankActivityNewView', { page: 'BanquetView' });
  await driver.until(() => re.seatOf(1) !== undefined);
  await waitForText('v1/lbName', re.seatOf(1)!.playerName);
  const before = ownedCount(player, DIAMONDS);
  await driver.tap('v1/boxAsk');
  await driver.until(() => re.index === 1);
  expect(ownedCount(player, DIAMONDS) - before).toBe(20);
  await driver.sees('BanquetDialog');
  await waitForText('lbTitle', '梅街首富');
  const { imgGround } = ViewMgr.it.getMediator('BanquetDialog')!.view as BanquetDialogUI;
  expect(imgGround.skin).toBe(gameHooks.clothingBackground(re.seatOf(1)!.clothingRefId));
  await driver.closeView('BanquetDialog');
  await expect(re.sendBanquetTakeReward(2)).rejects.toBeDefined();
});

it('hides banquet seats whose title is missing in the design table', async () => {
  const { it: titles } = RankActivityTitleRefMgr;
  const rowOf = titles.getRankActivityTitleRefById;
  const asked = vi
    .spyOn(titles, 'getRankActivityTitleRefById')
    .mockImplementation((id) => (id === 7 ? null : rowOf(id)));
  await re.sendBanquetInfo();
  const { v6, v7 } = ViewMgr.it.getMediator('BanquetView')!.ui as BanquetViewUI;
  expect([v6.visible, v7.visible]).toEqual([true, false]);
  asked.mockRestore();
});

it('clears the badge when the banquet ends', async () => {
  const isLit = (): boolean => RPMgr.isShow(banquetBadges.path());
  const lastActivityEndTime = world.clock.now() - DAY + MINUTE;
  vi.spyOn(SocketMgr.it, 'send').mockResolvedValueOnce(new CmdDynamicBanquetInfoRspMsg({ lastActivityEndTime }));
  await re.sendBanquetInfo();
  await driver.until(isLit);
  const { tab } = (ViewMgr.it.getMediator('DyRankActivityNewView') as DyRankActivityNewView).ui;
  expect(tab.items.slice(0, 2).map((item) => RPMgr.isShowByNode(item))).toEqual([false, true]);
  world.clock.leap(2 * MINUTE);
  await syncServerTime();
  await driver.until(() => !isLit());
});

it('ends the banquet a day after the contest', async () => {
  await skipToMidnight(world);
  await driver.until(() => re.isBanquetDisappear());
  await expect(re.sendBanquetTakeReward(2)).rejects.toBeDefined();
  // A view that is still open must hide its buttons when the banquet ends.
  const { v2 } = ViewMgr.it.getMediator('BanquetView')!.ui as BanquetViewUI;
  await driver.until(() => !v2.boxAsk.visible);
});
