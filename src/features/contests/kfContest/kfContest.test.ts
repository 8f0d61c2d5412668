/*
 * Plays three cross-server contests, two between players and one between guilds, in a simulated
 * world with the real proxies and views. The tests share one world and one player, started once at
 * the top, so their order matters. The first test waits for the contests to start, later ones
 * build on the scores, purchases and guild membership left behind, and the last one moves the
 * clock past the end until the proxies list no contest.
 */
import { afterAll, expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { serverName } from '#features/contests/rank/serverName';
import { RankStageRewardProxy } from '#features/contests/rankContest/RankStageRewardProxy';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { eGuildLog } from '#features/guilds/guild/GuildRules';
import { findRankTipContest } from '#features/town/change/contestFinders';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { NetRefusal } from '#framework/net/NetRefusal';
import { ViewMgr } from '#framework/view/ViewMgr';
import { ChatChannel, CmdMemberType, CmdPayType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import { DAY, HOUR } from '#world/Clock';
import { activityFiles } from '#world/kit/activity/files';
import { calendar } from '#world/kit/calendar';
import { sendChat } from '#world/kit/chat';
import { grant, ownedCount } from '#world/kit/goods';
import {
  addGuildMember,
  guildOf,
  guildsOnServer,
  presidentOf,
  removeGuildMember,
  setMemberJob,
} from '#world/kit/guilds';
import { botsOf } from '#world/kit/people';
import { recordAction } from '#world/kit/recordAction';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { getChatMsg } from './chats';
import { KFChallengeGuildRankProxy } from './KFChallengeGuildRankProxy';
import { KFChallengeRankProxy } from './KFChallengeRankProxy';
import { kfContestCards } from './view/kfContestCards';
import { formatContestBoard } from './view/leaders';
import { guildContests } from './world/kfContests';

const DIAMONDS = 100002;
const FREE = 401;

/** Contest between players. A changed copy runs at the same time, to test that the two contests stay separate. */
const first = activityFiles.get('recruitersContest')!;
/**
 * A single reward of 7 diamonds for ranks 1 to 200. The amount differs from the 800 of the
 * original contest, so a payout shows which contest it came from.
 */
const rewards = [{ group: 1, rank: '1_200', reward: '1_100002_7' }];
const soldOut = first.tables.kfRankActivityGiftRef!.map((gift) => ({ ...gift, buyLimit: 0 }));
const tables = { ...first.tables, kfRankActivityRewardRef: rewards, kfRankActivityGiftRef: soldOut };
// The copy needs its own id, and it has to be registered before the game starts, because the
// calendar below refers to it by name.
activityFiles.set('otherContest', { ...first, id: 50509, tables });
afterAll(() => void activityFiles.delete('otherContest'));

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world);
  setStartLevel(world, 30);
  // The contests start on the second day, run for three days and pay rewards for one more. The
  // clock jumps of 12 hours, 3 days and 1 day in the tests depend on these numbers.
  const line = { from: 2, runs: 3, awards: 1 };
  const names = ['recruitersContest', 'otherContest', 'guildsContest'];
  calendar.lines = names.map((activity) => ({ ...line, activity }));
  world.store.data.openTime = world.clock.now();
});

const people = KFChallengeRankProxy.re;
const guilds = KFChallengeGuildRankProxy.re;
const ids = (): string[] => people.records.ids;
/**
 * Looks the contest up again on each call, so that a test compares the current state and not an
 * earlier one.
 */
const contest = (nth = 0) => people.records.get(ids()[nth])!;
const isLit = (path: string): boolean => RPMgr.isShow(path);

it('shows the badge when the player reaches a rewarded score', async () => {
  expect(ids()).toEqual([]);
  // The world starts at noon, so 12 hours lead to midnight, when the second day and the contests
  // begin.
  world.clock.skip(12 * HOUR);
  await driver.until(() => ids().length === 2 && contest().isKnown && contest(1).isKnown);
  const [activityId = ''] = ids();
  const stage = people.getRPPathRankStage(activityId);
  // The ids of the claimed stage rewards are kept by another proxy, so a known contest doesn't
  // mean that they have arrived.
  await driver.until(() => RankStageRewardProxy.re.getIds(activityId) !== undefined);
  // A player without a score is unranked, and the card shows a text in place of a number.
  expect(kfContestCards()[0]!.own).toEqual({ place: Language.p174, score: '0' });
  // Four recruitments leave the badge dark and the fifth lights it, which fixes the first
  // threshold at exactly 5.
  recordAction(player, 'recruit', 4);
  await driver.settle();
  expect(isLit(stage)).toBe(false);
  recordAction(player, 'recruit', 1);
  await driver.until(() => isLit(stage));
  expect(contest().score).toBe(5);

  await driver.open('KFChallengeRankDetailView', [activityId]);
  await waitForText('lbLeader', `${player.record.nickname} ${serverName(128)}`);
  // A player of another server takes the lead while the view is open.
  const rival = world.createRole('b', 127);
  recordAction(rival, 'recruit', 500);
  // The open view requests the ranking repeatedly. This gives it time to fetch the rival's 500
  // points, which push the player, who has 5, to place 2.
  await driver.advance(20_000);
  await waitForText('lbLeader', `${rival.record.nickname} ${serverName(127)}`);
  expect(await driver.text('viewMe/lbPlace')).toBe('2');
  // The contest's view updates the player's score when a dialog above the view has closed.
  await driver.tap('btnStrategy');
  recordAction(player, 'recruit', 1);
  await driver.closeView('GetWayDescDialog');
  await driver.settle();
  // Five recruitments from before and one made while the dialog was open give 6.
  expect(await driver.text('viewMe')).toMatch(/6$/);
  await driver.tap('imgReward');
  await driver.settle();
  await driver.tap('list/0/btnTake');
  await closeRewardDialog();
  await driver.until(() => !isLit(stage));
  // Reward 1 has just been claimed, and reward 2 is refused too at a score of 6.
  await expect(RankStageRewardProxy.re.sendRankStageReward(activityId, 1)).rejects.toThrow();
  await expect(RankStageRewardProxy.re.sendRankStageReward(activityId, 2)).rejects.toThrow();
  await driver.closeView('KFChallengeRankStageRewardView');
  await driver.closeView('KFChallengeRankDetailView');
});

it('offers no link to a contest while cross-server contests are locked', () => {
  const [activityId = ''] = ids();
  // Shows that the link exists at first, so the undefined result below can only come from the
  // lock.
  expect(findRankTipContest(activityId)?.name).toBe(contest().faces[0]!.name);
  const closed = vi.spyOn(gameHooks, 'functionClosed').mockReturnValue('达到29级后开启');
  expect(findRankTipContest(activityId)).toBeUndefined();
  // Without this, the contests would stay locked for the tests that follow.
  closed.mockRestore();
});

it("shows the best score of the player's server if `showHistory` is set", () => {
  // Copies the face row instead of changing it, because later tests use the same contest.
  const faces = [{ ...contest().faces[0]!, showHistory: 1 }];
  // Ranking 2 compares servers here. A best score of 0 has to be shown and must not be treated
  // like one that wasn't sent.
  expect(formatContestBoard({ ...contest(), faces }, 2).own.title).toBe(`${Language.p173}:0`);
});

it('keeps the selected server when the ranking refreshes', async () => {
  await driver.open('KFChallengeRankRankView', [ids()[0], 2]);
  await driver.settle();
  const { list } = ViewMgr.it.getMediator('KFChallengeRankRankView')!.ui;
  list.selectedIndex = 2;
  await driver.settle();
  // The spy is set up after the selection has settled, so it records only requests caused by the
  // refresh. Selecting a row again would show up as another request for a player's outfit.
  const asked = vi.spyOn(RankProxy.re, 'sendGetPlayerClothing');
  grant(player, [{ id: DIAMONDS, count: 1 }]);
  await driver.settle();
  expect([list.selectedIndex, asked.mock.calls]).toEqual([2, []]);
  await driver.closeView('KFChallengeRankRankView');
});

it('counts the bought gifts of each contest separately', async () => {
  const [own = '', other = ''] = ids();
  await people.sendRankActivityGiftList(own);
  await people.sendRankActivityGiftList(other);
  await people.sendRankActivityGiftBuy(own, FREE, 1);
  await closeRewardDialog();
  // One purchase uses up this gift, so the second is refused.
  await expect(people.sendRankActivityGiftBuy(own, FREE, 1)).rejects.toThrow();
  player.record.items[DIAMONDS] = 1000;
  await people.sendRankActivityGiftBuy(own, 402, 3);
  await closeRewardDialog();
  // Gift 404 is paid with money. The payment names the gift by its id as text, and the test sends
  // no purchase request through the proxy.
  simulatePayment(player, 1006, CmdPayType.kfRankActivityType, '404');
  await closeRewardDialog();
  // `of` is passed without its object, so it has to find its counts without relying on the
  // caller's `this`.
  const bought = (nth: number): number[] => [FREE, 402, 404].map(contest(nth).bought.of);
  // The first contest counts one free gift, three of gift 402 and one of gift 404. The second
  // offers the same gift ids and must stay at 0.
  expect([bought(0), bought(1)]).toEqual([
    [1, 3, 1],
    [0, 0, 0],
  ]);
});

it('sells no gift whose purchase limit is 0', async () => {
  const [, other = ''] = ids();
  await driver.open('KFChallengeRankShopView', [other]);
  // A limit of 0 means sold out from the start, not unlimited. The shop has to show it, and the
  // purchase has to fail as well.
  expect(await driver.skin('listContent/0/imgSoldOut')).not.toBe('');
  await expect(people.sendRankActivityGiftBuy(other, FREE, 1)).rejects.toThrow();
  await driver.closeView('KFChallengeRankShopView');
});

it('keeps the chat messages of two contests separate', async () => {
  const [own = '', other = ''] = ids();
  const far = botsOf(player)[0]!;
  // Both contests use the same chat channel, so only the activity id tells their messages apart.
  sendChat(far, ChatChannel.kuaFuRankActivity, { msg: '隔壁的话', activityId: other });
  await driver.open('KFChallengeRankChatView', [own]);
  await driver.type('input', '大家好');
  await driver.tap('btnSend');
  const saidIn = (room: string): string[] => getChatMsg(room).map(({ msg }) => msg);
  // Waits until both messages have arrived. Otherwise the check below could pass merely because a
  // message was still on its way.
  await driver.until(() => saidIn(own).includes('大家好') && saidIn(other).includes('隔壁的话'));
  expect([saidIn(own).includes('隔壁的话'), saidIn(other).includes('大家好')]).toEqual([false, false]);
  const lines = saidIn(own).length;
  // The player writes nothing more, yet the chat grows within a minute of game time, so the new
  // lines come from others.
  world.clock.skip(60_000);
  await driver.until(() => saidIn(own).length > lines);
  await driver.closeView('KFChallengeRankChatView');
});

it('updates the guild contest when the player joins or leaves a guild', async () => {
  const [activityId = ''] = guilds.records.ids;
  // The contest is listed already, but its data hasn't been loaded while the player has no guild.
  expect(guilds.records.get(activityId)!.isKnown).toBe(false);
  // Players without a guild fetch the ranking each time they open the view.
  const asked = vi.spyOn(guilds, 'sendRankListInfo');
  for (const times of [1, 2]) {
    await driver.open('KFChallengeRankGuildDetailView', [activityId]);
    await driver.settle();
    expect([asked.mock.calls.length, guilds.records.get(activityId)!.boards[1].place]).toEqual([times, 0]);
    await driver.closeView('KFChallengeRankGuildDetailView');
  }
  // Chooses a guild that accepts applications automatically, so nobody has to approve the player.
  await GuildProxy.re.sendGuildApplyReqMsg(guildsOnServer(player).find(({ autoApply }) => autoApply)!.id);
  // The client fetches the contest as soon as the player has joined a guild.
  await driver.until(() => RankStageRewardProxy.re.getIds(activityId) !== undefined);
  // The amount is large enough to put the guild first among the guilds and the player first among
  // its members.
  recordAction(player, 'earn', 10 ** 15);
  await guilds.sendRankListInfo(activityId);
  const { boards } = guilds.records.get(activityId)!;
  const size = Object.keys(guildOf(player)!.members).length;
  expect([boards[1].place, boards[2].place, boards[2].rows.length]).toEqual([1, 1, size]);
  // After leaving the guild, the player has no rank.
  const guild = guildOf(player)!;
  const place = (): number => guilds.records.get(activityId)!.boards[1].place;
  // The player is removed and added again directly in the world, without a request from the
  // client. The proxy has to notice both changes by itself.
  removeGuildMember(guild, player, eGuildLog.expelled);
  await driver.until(() => place() === 0);
  addGuildMember(guild, player);
  await driver.until(() => place() === 1);
  // Place 150 has no row in the list, so the player's line has to be built from `place` and
  // `score`. The score 12,345,678 is 1234.5678 times 10,000 and is cut to 1234.5, not rounded to
  // 1234.6.
  const beyond = { ...boards, 1: { ...boards[1], rows: [], place: 150, score: 12_345_678 } };
  const { own } = formatContestBoard({ ...guilds.records.get(activityId)!, boards: beyond }, 1);
  expect(own).toMatchObject({ place: 150, score: '1234.5万' });
  // A refused request for the list of gifts is retried.
  vi.spyOn(guilds, 'sendRankActivityGiftList').mockRejectedValueOnce(new NetRefusal(1));
  simulatePayment(player, 1006, CmdPayType.kfRankActivityType, '504');
  await closeRewardDialog();
  await driver.advance(10_000);
  await driver.until(() => guilds.records.get(activityId)!.bought.of(504) === 1);
  expect(contest().bought.of(504)).toBe(0);

  // The members' reward is listed even if it consists only of a title.
  Object.assign(guilds.records.get(activityId)!.rewards[0]!, { reward1: '' });
  await driver.open('KFChallengeRankGiftGuildView', [activityId, 1]);
  await driver.settle();
  expect(await driver.text('list/1')).toContain(Language.members);
  await driver.closeView('KFChallengeRankGiftGuildView');
});

it('pays each rank reward once, after the end of the contest', async () => {
  const [own = '', other = ''] = ids();
  const [ofGuilds = ''] = guilds.records.ids;
  // 10,000 recruitments beat the rival's 500, so the player finishes first.
  recordAction(player, 'recruit', 10_000);
  // Even the leader can't claim a rank reward while the contest is running, and the badge stays
  // dark.
  await expect(people.sendRankActivityRankReward(own, 1)).rejects.toThrow();
  const path = people.getRPPathTab(own, 1);
  expect(isLit(path)).toBe(false);
  // Three days take the clock past the end of the contests but not past the day on which rewards
  // can be claimed.
  world.clock.leap(3 * DAY);
  await driver.until(() => isLit(path));

  // Returns how many diamonds a claim brings and checks that repeating it is refused. The final
  // count is taken after the second attempt, so a double payment would change the result.
  const gained = async (claim: () => Promise<unknown>): Promise<number> => {
    const before = ownedCount(player, DIAMONDS);
    await claim();
    await closeRewardDialog();
    await expect(claim()).rejects.toThrow();
    return ownedCount(player, DIAMONDS) - before;
  };
  await driver.open('KFChallengeRankGiftView', [own, 1]);
  await driver.settle();
  const before = ownedCount(player, DIAMONDS);
  await driver.tap('list/0/btnTake');
  await closeRewardDialog();
  expect([ownedCount(player, DIAMONDS) - before, isLit(path)]).toEqual([800, false]);
  await driver.closeView('KFChallengeRankGiftView');
  // The 120 diamonds are for the rank of the player's server. The 7 below come from the copied
  // contest's own reward table.
  expect(await gained(() => people.sendRankActivityRankReward(own, 2))).toBe(120);
  expect(await gained(() => people.sendRankActivityRankReward(other, 1))).toBe(7);

  // The guild's president wins 500 diamonds. Ordinary members, such as the player, win 300.
  const [presidents] = guildContests.runs(presidentOf(world, guildOf(player)!));
  expect(presidents!.ranking.owedToPlace()).toContainEqual({ id: DIAMONDS, count: 500 });
  // A member who becomes president after the contest still gets the member's reward.
  setMemberJob(guildOf(player)!, player, CmdMemberType.PRESIDENT);
  // Waits until the client knows about the new job, so that the view opens for a president and not
  // for an ordinary member.
  await driver.until(() => GuildProxy.re.powerType === CmdMemberType.PRESIDENT);
  await driver.open('KFChallengeRankGiftGuildView', [ofGuilds, 1]);
  const { list } = ViewMgr.it.getMediator('KFChallengeRankGiftGuildView')!.ui;
  await driver.until(() => list.array.some(({ claim }) => claim?.state === 'ready'));
  // Index 0 holds the president's reward and index 1 the members' reward. The claim has to stay at
  // index 1 although the player is president by now.
  expect(list.array.findIndex(({ claim }) => claim?.state === 'ready')).toBe(1);
  await driver.closeView('KFChallengeRankGiftGuildView');
  // The 300 diamonds are the member's share for the guild's rank, and the 200 below are for the
  // player's rank within the guild.
  expect(await gained(() => guilds.sendRankActivityRankReward(ofGuilds, 1))).toBe(300);
  expect(await gained(() => guilds.sendRankActivityRankReward(ofGuilds, 2))).toBe(200);

  // One more day ends the time for claiming, and both proxies drop their contests.
  world.clock.leap(DAY);
  await driver.until(() => ids().length === 0 && guilds.records.ids.length === 0);
});
