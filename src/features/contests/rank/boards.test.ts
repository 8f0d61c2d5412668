import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdRankType, CmdRankVehicleInfo } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import type { RankDialogUI } from '#ui/rank/RankDialog';
import { ownedCount } from '#world/kit/goods';
import { setStartLevel } from '#world/testing/past';
import { rankCtrl } from './badges';
import { RankProxy } from './RankProxy';

const { player, world } = await startTestGame((world) => setStartLevel(world, 20));

const { makeMoney, power } = CmdRankType;
const INCOME_CARD = 200011;
const page = (): RankDialogUI => ViewMgr.it.getMediator('RankDialog')!.view as RankDialogUI;
const isLit = (tab: number): boolean => RPMgr.isShow(rankCtrl.path(tab, power));

it("lets the player thank a ranking's leader only once a day", async () => {
  await driver.open('RankMain', { subArgs: power });
  await driver.until(() => !page().btnWorship.disabled && isLit(0) && isLit(1));
  expect(await driver.text('listRank/0/head')).toMatch(/^V\d+$/);
  const before = ownedCount(player, INCOME_CARD);
  page().btnWorship.event('click');
  page().btnWorship.event('click');
  await driver.sees('RankWorshipDialog');
  await driver.closeView('RankWorshipDialog');
  expect([ownedCount(player, INCOME_CARD) - before, page().btnWorship.disabled]).toEqual([5, true]);

  RankProxy.re.clear();
  await RankProxy.re.sendRankDailyRewardInfo();
  await RankProxy.re.sendRemoteSystemRankDailyRewardInfo();
  await driver.until(() => !isLit(0));
  expect([isLit(1), RankProxy.re.hasDailyRewardRedPoint(makeMoney)]).toEqual([true, true]);
});

it('ignores a late response for a ranking that is no longer selected', async () => {
  const { listLabel, listRank } = page();
  const { sendRankInfo } = RankProxy.re;
  let answerLate = (): void => {};
  vi.spyOn(RankProxy.re, 'sendRankInfo').mockImplementationOnce(async (kind) => {
    await new Promise<void>((done) => {
      answerLate = done;
    });
    return sendRankInfo(kind);
  });
  const shown = (): string => String(listRank.array[0]?.score);
  listLabel.selectedIndex = 1;
  listLabel.selectedIndex = 2;
  await driver.until(() => shown().startsWith('实力'));
  answerLate();
  await driver.settle();
  expect([RankProxy.re.getRanks()[0]?.type, shown().startsWith('实力')]).toEqual([makeMoney, true]);
});

it('shows the three best vehicles of a player, strongest first', async () => {
  const powers = Object.entries({ 212011: 900, 212021: 5200, 212012: 1000, 212022: 4000 });
  const vehicles = powers.map(([id, score]) => new CmdRankVehicleInfo({ vehicleRefId: Number(id), score }));
  await driver.open('RankVehicleDialog', [vehicles]);
  await driver.settle();
  expect((await driver.text('RankVehicleDialog')).match(/实力\d+/g)).toEqual(['实力5200', '实力4000', '实力1000']);
});

it('lets the player thank the leader again when the day changes', async () => {
  expect(page().btnWorship.disabled).toBe(true);
  await skipToMidnight(world);
  await driver.until(() => !page().btnWorship.disabled);
});
