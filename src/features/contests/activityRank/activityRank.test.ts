import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { raiseLevel } from '#features/town/funcOpen/world/levels';
import { AppFacade } from '#framework/facade/AppFacade';
import { CmdDiamondConsumeInfo, DynamicLotteryTimes } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame } from '#tests/driver/play';
import { DAY } from '#world/Clock';
import { DIAMONDS, deduct, grant } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { ActivityRankProxy } from './ActivityRankProxy';
import { RPForwardRankCtrl } from './badges';
import { goalProgress } from './ForwardRankVO';
import type { SubRank } from './view/SubRank';
import type { SubTurn } from './view/SubTurn';

const [SCROLL, HOUR_CARD, TITLE] = [200118, 200012, 142241];
const [RANK, WHEEL, CHARGE, SPENT] = [0, 1, 4, 5];

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 27);
  setStartLevel(world, 30);
});

const { re } = ActivityRankProxy;
const record = () => re.records.get()!;
const calls = (tab: number): boolean => RPMgr.isShow(RPForwardRankCtrl.path(tab));
const spend = (id: number, count: number): void => {
  grant(player, [{ id, count }]);
  deduct(player, [{ id, count }]);
};

it('raises the contest score when the player spends certain items', async () => {
  await driver.until(() => record()?.isKnown && record().infos.length > 0);
  expect(record().myRankInfo?.myRank).toBe(-1);
  spend(HOUR_CARD, 5);
  spend(SCROLL, 20);
  await driver.until(() => record().score === 200);
  const { rank, playerName } = record().infos[0]!;
  expect(await driver.text('tabRank/lblName')).toBe(rank === 1 ? playerName : '虚位以待');
  expect(await driver.text('tabRank/html')).toMatch(/^再得 \d+ 积分就是第\d+名/);

  await driver.open('ActivityRankMain');
  spend(SCROLL, 280);
  await driver.until(() => record().score === 3000);
  expect(record().myRankInfo?.myRank).toBe(1);
  await driver.settle();
  expect([await driver.text('lblScore'), await driver.text('lblRank')]).toEqual(['积分 3000', '第1名']);
  await driver.until(() => calls(RANK));
  await driver.tap('step/btnTake');
  await closeRewardDialog();
  expect(goalProgress(record().scoreInfo).taken).toEqual([1]);
  await expect(re.sendForwardRankScoreProcessReward(1)).rejects.toThrow();
});

it('stops the prize wheel at the prize that the server has drawn', async () => {
  grant(player, [{ id: DIAMONDS, count: 5000 }]);
  const { config, rows } = record();
  const odds = rows.wheel.map(({ reward, weight }) => `${reward.split('_').slice(1).join('_')}_${weight}`);
  expect(config!.probability.split('#')).toEqual(odds);

  await driver.tap('tab/1');
  await driver.tap('btnOne');
  await driver.tap('btnConfirm');
  await closeRewardDialog();
  const [won] = record().playerRecords[0]!.reward;
  const { wheel } = (AppFacade.it.retrieveMediator('SubTurn') as SubTurn).ui;
  expect(rows.wheel[wheel.slot]!.reward).toBe(`1_${won!.itemRefId}_${won!.count}`);
  const { reward } = await re.sendForwardRankLottery(DynamicLotteryTimes.TEN_TIMES);
  expect(reward.length).toBe(10);
  await driver.until(() => calls(WHEEL));
  expect(goalProgress(record().lotteryInfo).now).toBe(110);
});

it('refuses purchases above the VIP level, in the wrong order or over the limit', async () => {
  await expect(re.sendForwardRankSpecialBuy(4)).rejects.toThrow();
  await expect(re.sendForwardRankBenefitBuy(2)).rejects.toThrow();
  for (const refId of [1, 1, 2]) {
    await re.sendForwardRankBenefitBuy(refId);
    await closeRewardDialog();
  }
  await re.sendForwardRankFlashSale(1);
  await closeRewardDialog();
  await expect(re.sendForwardRankFlashSale(1)).rejects.toThrow();
  expect([1, 2].map(record().benefitBuyInfo.of)).toEqual([2, 1]);
});

it('unlocks VIP offers in the open view when the VIP level rises', async () => {
  await driver.tap('tab/2');
  await driver.settle();
  expect(await driver.text('SubSale/list')).toContain('VIP3 可买');
  raiseLevel(player, 'vipLevel', 5);
  await driver.settle();
  expect(await driver.text('SubSale/list')).not.toContain('VIP3 可买');
});

it('rewards the player for payments and for spent items', async () => {
  expect([calls(CHARGE), calls(SPENT)]).toEqual([false, true]);
  simulatePayment(player, 1);
  await driver.until(() => calls(CHARGE));
  await re.sendForwardRankAccPayReward(1);
  await closeRewardDialog();
  await re.sendForwardRankAccCostReward(1);
  await closeRewardDialog();
  await driver.until(() => !calls(CHARGE));
});

it("switches to the next day's contest at midnight and keeps the score", async () => {
  await driver.tap('tab/0');
  const before = await driver.text('lbScores');
  const { score } = record();
  world.clock.skip(DAY / 2 + 60_000);
  await driver.until(() => record().config?.type === 2);
  // Wait for the requests sent at midnight: the server answers them before these two.
  await re.sendForwardRankInfo();
  await re.sendForwardRank();
  expect(await driver.text('lbScores')).not.toBe(before);
  spend(SCROLL, 1);
  spend(HOUR_CARD, 1);
  await driver.until(() => record().score === score + 40);
  // Goals claimed on other days don't count as claimed today.
  re.records.keep(undefined, { scoreInfo: new CmdDiamondConsumeInfo({ processIds: [91, 92, 93, 94, 95] }) });
  expect((AppFacade.it.retrieveMediator('SubRank') as SubRank).ui.step.visible).toBe(true);
  await driver.closeView('ActivityRankMain');
});

it('asks for at least one point to overtake a player with the same score', async () => {
  const { infos, myRankInfo, score } = record();
  const rival = { ...infos[0]!, rank: 1, playerScore: score };
  re.records.keep(undefined, { infos: [rival], myRankInfo: { ...myRankInfo!, myRank: 2 } });
  expect(await driver.text('tabRank/html')).toMatch(/^再得 1 积分就是第1名/);
});

it('mails the rank rewards when the spending contest is over', async () => {
  spend(HOUR_CARD, 500);
  await driver.until(() => record().score > 20_000);
  world.clock.leap(5 * DAY);
  await driver.until(() => re.records.ids.length === 0);
  expect(JSON.stringify(player.record.features.email).includes(`1_${TITLE}_1`)).toBe(true);
});
