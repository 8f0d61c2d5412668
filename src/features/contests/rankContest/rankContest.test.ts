import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { eGuildLog } from '#features/guilds/guild/GuildRules';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdPayType, CmdRankType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame, waitForText } from '#tests/driver/play';
import type { DyRankActivityRewardViewUI } from '#ui/rankContest/DyRankActivityRewardView';
import { ownedCount } from '#world/kit/goods';
import { addGuildMember, guildOf, guildsOnServer, removeGuildMember } from '#world/kit/guilds';
import { powerOfAllPartners, recalculatePower, talentsOf } from '#world/kit/partners';
import { recordAction } from '#world/kit/recordAction';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { getRPPathGift, getRPPathRankStage } from './badges';
import { DyRankActivityProxy } from './DyRankActivityProxy';
import { RankStageRewardProxy } from './RankStageRewardProxy';
import { rankContests } from './world/contests';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;
const DIAMONDS = 100002;
const { activityGuildPower, activityMakeMoney } = CmdRankType;

/** The server opens on a Monday at noon. The earnings contest starts at the next midnight, for five days. */
const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world);
  setStartLevel(world, 15);
  world.store.data.openTime = world.clock.now();
});
const rival = world.createRole('b', player.record.serverId);

const contest = () => DyRankActivityProxy.re.getDyRankActivityVOByType(1);
const place = (): number => RankProxy.re.myRankVO(activityMakeMoney)?.getRank() ?? -1;

async function seeReward(): Promise<void> {
  await driver.sees('ItemRewardDialog');
  await driver.closeView('ItemRewardDialog');
  await driver.settle();
}

it('adds the contest tab when the first contest starts', async () => {
  expect(contest()).toBeUndefined();
  await driver.open('DyRankActivityNewView');
  const tabs = async (): Promise<string> => driver.text('DyRankActivityNewView/tab');
  expect(await tabs()).not.toContain('争先榜');
  world.clock.skip(12 * HOUR);
  await driver.until(() => contest() !== undefined);
  expect(await tabs()).toContain('争先榜');
  await driver.closeView('DyRankActivityNewView');
  world.clock.leap(6 * HOUR);
  await driver.open('DyRankActivityDetailDialog', [contest()]);
  await driver.until(() => place() > 1);
  recordAction(player, 'earn', 10 ** 12);
  await RankProxy.re.sendRankInfo(activityMakeMoney);
  await driver.settle();
  expect([place(), await driver.text('own/lbPlace'), await driver.text('list/0/lbName')]).toEqual([
    1,
    '1',
    player.record.nickname,
  ]);
});

it('limits how often a player can get a free gift', async () => {
  const { activityId } = contest()!;
  const { re } = DyRankActivityProxy;
  const bought = (): number[] => [...contest()!.giftBuyInfo.values()].map(({ buyCount }) => buyCount);
  await re.sendRankActivityBuy(activityId, 101, 1);
  await seeReward();
  await expect(re.sendRankActivityBuy(activityId, 101, 1)).rejects.toThrow();
  simulatePayment(player, 1006, CmdPayType.DynamicRankActivityType, '104');
  await seeReward();
  expect(bought()).toEqual([1, 0, 0, 1, 0]);
});

it('shows the stage reward badge until all stage rewards are claimed', async () => {
  const record = contest()!;
  const calls = (): boolean => RPMgr.isShow(getRPPathRankStage(record.activityId));
  await driver.until(calls);
  await driver.tap('imgReward');
  await driver.settle();
  await driver.tap('list/0/btnTake');
  await seeReward();
  expect([RankStageRewardProxy.re.getIds(record.activityId), calls()]).toEqual([[1], true]);
  await driver.tap('btnReward');
  await seeReward();
  await driver.until(() => !calls());
  await expect(RankStageRewardProxy.re.sendRankStageAllReward(record.activityId)).rejects.toThrow();
  await driver.closeView('KFChallengeRankStageRewardView');
});

it('pays the rank reward only once, after the contest has ended', async () => {
  const { activityId } = contest()!;
  const calls = (): boolean => RPMgr.isShow(getRPPathGift(activityId));
  await expect(DyRankActivityProxy.re.sendRankActivityReward(activityId)).rejects.toThrow();
  await driver.open('DyRankActivityRewardView', [contest()]);
  await waitForText('lbRank', '第1名');
  // Another player takes the lead in the last minute, while the reward view is open.
  world.clock.leap(5 * DAY - 6 * HOUR - MINUTE);
  recordAction(rival, 'earn', 10 ** 15);
  world.clock.leap(MINUTE);
  await driver.until(calls);
  await waitForText('lbRank', '第2名');
  const before = ownedCount(player, DIAMONDS);
  await driver.tap('list/1/btnTake');
  await seeReward();
  expect([ownedCount(player, DIAMONDS) - before, calls()]).toEqual([150, false]);
  expect(rankContests.runs(rival)[0]!.ranking.owed()).toContainEqual({ id: DIAMONDS, count: 200 });
  await expect(DyRankActivityProxy.re.sendRankActivityReward(activityId)).rejects.toThrow();

  world.clock.leap(DAY);
  await driver.until(() => contest() === undefined);
});

it("rewards guild members for the guild's rank and for their rank in the guild", async () => {
  const { re } = DyRankActivityProxy;
  const guildContest = () => re.getDyRankActivityVOByType(13);
  world.clock.leap(DAY);
  await driver.until(() => guildContest() !== undefined);
  const { activityId } = guildContest()!;
  const membersOf = async () => (await re.sendGuildMemberRank(activityId, activityGuildPower)).rankInfos.length;
  expect(await membersOf()).toBe(0);
  const [guild] = guildsOnServer(player);
  addGuildMember(guild!, player);
  world.clock.leap(HOUR);
  expect(await membersOf()).toBe(Object.keys(guild!.members).length);
  const hasPlace = (): boolean => (RankProxy.re.myRankVO(activityGuildPower)?.getRank() ?? 0) > 0;
  await RankProxy.re.sendRankInfo(activityGuildPower);
  expect(hasPlace()).toBe(true);
  removeGuildMember(guild!, player, eGuildLog.expelled);
  await driver.until(() => !hasPlace());
  addGuildMember(guild!, player);
  await driver.until(hasPlace);
  await driver.open('DyRankActivityDetailDialog', [guildContest()]);
  await waitForText('own/lbName', guild!.name);
  await driver.closeView('DyRankActivityDetailDialog');
  await driver.open('ChallengeRankEasyDialog', [activityGuildPower, guildContest()]);
  await driver.settle();
  for (const talent of talentsOf(player)) talent.level! += 50;
  recalculatePower(player);
  await driver.settle();
  const power = MathUtil.brief(powerOfAllPartners(player));
  expect(await driver.text('lbDesc')).toMatch(new RegExp(`^${Language.p186}:${power}　${Language.p187}:${power}`));
  await driver.closeView('ChallengeRankEasyDialog');

  world.clock.leap(5 * DAY - HOUR);
  await driver.until(() => re.getActivityRankRewardInfo(activityId)?.guildMemberReward === true);
  await re.sendRankActivityReward(activityId);
  await seeReward();
  expect(re.getActivityRankRewardInfo(activityId)).toMatchObject({ alreadyReceived: true, canReceivedReward: true });
  // Players who have left the guild can still claim the reward for their rank within it, on the second tab.
  removeGuildMember(guild!, player, eGuildLog.expelled);
  await driver.settle();
  await driver.open('DyRankActivityRewardView', [guildContest()]);
  const { tabReward } = ViewMgr.it.getMediator('DyRankActivityRewardView')!.view as DyRankActivityRewardViewUI;
  await driver.until(() => `${tabReward.items.map(RPMgr.isShowByNode)}` === 'false,true');
  await driver.tap('tabReward/1');
  expect(tabReward.selectedIndex).toBe(1);
  await re.sendRankActivityReward(activityId, true);
  await seeReward();
  expect(re.getActivityRankRewardInfo(activityId)).toMatchObject({ canReceivedReward: false });
  await expect(re.sendRankActivityReward(activityId, true)).rejects.toThrow();
  await driver.closeView('DyRankActivityRewardView');
  // The contest still shows the former guild after the player has joined another one.
  addGuildMember(guildsOnServer(player)[1]!, player);
  await driver.sees('GuildMainView');
  await driver.closeView('GuildMainView');
  await driver.open('DyRankActivityDetailDialog', [guildContest()]);
  await waitForText('own/lbName', guild!.name);
  await driver.closeView('DyRankActivityDetailDialog');
  // The dialog with the members' ranking closes when the contest is removed.
  await driver.open('ChallengeRankEasyDialog', [activityGuildPower, guildContest()]);
  world.clock.leap(DAY);
  await driver.until(() => !driver.views().includes('ChallengeRankEasyDialog'));
});

it("hides the badge after the member reward if the guild's rank wins nothing", async () => {
  const { re } = DyRankActivityProxy;
  const guildContest = () => re.getDyRankActivityVOByType(13);
  removeGuildMember(guildOf(player)!, player, eGuildLog.expelled);
  addGuildMember(guildsOnServer(player).at(-1)!, player);
  world.clock.leap(8 * DAY);
  await driver.until(() => guildContest() !== undefined);
  const { activityId } = guildContest()!;
  const calls = (): boolean => RPMgr.isShow(getRPPathGift(activityId));
  talentsOf(player)[0]!.level! += 1;
  recalculatePower(player);
  world.clock.leap(5 * DAY);
  await driver.until(calls);
  await expect(re.sendRankActivityReward(activityId)).rejects.toThrow();
  await re.sendRankActivityReward(activityId, true);
  await seeReward();
  await driver.until(() => !calls());
});
