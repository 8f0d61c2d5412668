/*
 * Plays through the theatre by sending its requests as a client and checking the replies, the
 * messages sent to the player and the player's goods. A shared fixture supplies the player and the
 * clock, and the setup before each test brings them to the same starting point. Small helpers wrap
 * the requests, so a test reads as a sequence of auditions, contracts, acts and claims. The
 * expected numbers depend on the game tables and on the order of the steps, because costs and
 * rewards add up within a test.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { CmdRankType, TaskState } from '#protocol/net';
import type { Bc, BcCode, ReqCode } from '#protocol/pairs';
import { DAY, MINUTE } from '#world/Clock';
import type { Request } from '#world/handlers';
import { befriend } from '#world/kit/friends';
import { grant, ownedCount } from '#world/kit/goods';
import { botsOf } from '#world/kit/people';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { troupe } from './troupeSeason';

const game = setUpPlayer();
/**
 * The names are bound by position, so the ids must stay in the same order as the names.
 */
const [MOOD, ENTHUSIASM, FATIGUE, STAMINA] = [100091, 100089, 100090, 100092];
const [POPULARITY, COINS, DIAMONDS, THREAD] = [100093, 100096, 100002, 200067];
/**
 * These pieces score 360 for the smallest role, which is a failed audition without stars. Tests
 * use them to audition repeatedly without getting an offer.
 */
const FIRST = [501012, 506012, 508012];
/**
 * Scores 1782 and two stars for the smallest role, which is enough for an offer.
 */
const LANTERNS = [501101, 502101, 506101, 508101, 511101];
const TEA = [501103, 506103, 508103, 509103, 511103];
const [auditionId, SMALLEST_ROLE, NEXT_ROLE] = [1, 11, 12];
const { buildingStarScore, buildingStarFinishCount, popularity } = CmdRankType;

/**
 * Returns the counts in the order of the ids, so one assertion can compare several goods.
 */
const has = (...ids: number[]): number[] => ids.map((id) => ownedCount(game.player, id));
const ask = <C extends ReqCode>(code: C, body: MessageBody<Request<C>> = {}) => game.client.send(code, body);
const info = () => ask(CmdCode.BuildingStarInfo);
const audition = (clothingRefId: number[], difficultyRefId = SMALLEST_ROLE) =>
  ask(CmdCode.BuildingStarAuditionStart, { auditionId, difficultyRefId, clothingRefId });
const sign = () => ask(CmdCode.BuildingStarCastSign, { auditionId });
const begin = (stageId: number) => ask(CmdCode.BuildingStarCastStart, { auditionId, stageId });
/**
 * With 0, the story counts as heard although neither the first nor the second answer is chosen.
 */
const hear = (chooseId = 0) => ask(CmdCode.BuildingStarCastProcess, { auditionId, chooseId });
const perform = (clothingRefId: number[]) => ask(CmdCode.BuildingStarCastBattle, { auditionId, clothingRefId });
/**
 * A score can be a bigint, and adding a bigint to a number throws, hence the conversion. A null
 * verdict makes the helper throw.
 */
const scoreOf = (verdict: { readonly scoreInfo: readonly { readonly score: number | bigint }[] } | null): number =>
  verdict!.scoreInfo.reduce((sum, { score }) => sum + Number(score), 0);

/**
 * Assigned again before each test, because it reads the calls of the spy created there.
 */
let told: <C extends BcCode>(code: C) => MessageBody<Bc<C>>[];

/** Starts on the first day of the first season, at the level that unlocks the theatre. */
beforeEach(async () => {
  const { clock, player } = game;
  // The spy still calls the real method. It records only what is sent from here on, so it must
  // exist before the first request.
  const tell = vi.spyOn(player, 'tell');
  told = (code) => tell.mock.calls.filter(([said]) => said === code).map(([, body]) => body as never);
  // Must be set before the info request below: the first-visit bonus is skipped while the theatre
  // is locked.
  player.record.level = 25;
  clock.leap(4 * DAY);
  grant(
    player,
    [...LANTERNS, ...TEA].map((id) => ({ id, count: 1 })),
  );
  await ask(CmdCode.VipModuleChallengeCountList);
  // The first visit fills mood and enthusiasm up to 60, the value from which the later assertions
  // count.
  await info();
});

it('repeats the offer of a theatre role until the player answers', async () => {
  const { clock } = game;
  const poor = await audition(FIRST);
  expect([scoreOf(poor.info), poor.info!.star, poor.castInfo]).toEqual([360, 0, null]);
  // Rank 0 means that the audition failed: the score is below the minimum.
  expect(poor.auditionInfo!.playInfo[0]).toMatchObject({ isAttend: true, myRank: 0 });
  // A failed audition leaves no role behind, so the player may try again for the same one.
  const good = await audition(LANTERNS);
  expect([scoreOf(good.info), good.info!.star]).toEqual([1782, 2]);
  expect(good.auditionInfo!.playInfo[0]).toMatchObject({ difficultyRefId: SMALLEST_ROLE, isAttend: true });
  const offers = () => told(CmdCode.BuildingStarAuditionResultBc).length;
  // Nine seconds is less than the 10,000 ms set for the delayed offer; the further minute takes
  // the clock past it.
  clock.advance(9000);
  expect(offers()).toBe(0);
  clock.advance(MINUTE);
  expect(offers()).toBe(1);
  // Opening the theatre sends an unanswered offer again, so the count goes from 1 to 2. After
  // signing, the same request adds nothing.
  await info();
  expect(offers()).toBe(2);
  await sign();
  await info();
  expect(offers()).toBe(2);
  // A signed contract blocks auditions, even for the role that the player already has.
  await expect(audition(LANTERNS)).rejects.toBeDefined();
});

it("rejects auditions of players who aren't popular enough or are too late", async () => {
  // The audition is open, but the player's popularity is still 0, which is too low for this role.
  await expect(audition(LANTERNS, NEXT_ROLE)).rejects.toBeDefined();
  // Three days later the window of this audition has closed, so even the smallest role is refused.
  game.clock.leap(3 * DAY);
  await expect(audition(LANTERNS)).rejects.toBeDefined();
});

it('pays the player by the number of stars earned in a play', async () => {
  await audition(LANTERNS);
  // An offer alone isn't a contract: an act can start only after signing.
  await expect(begin(1)).rejects.toBeDefined();
  await sign();
  expect(has(MOOD, ENTHUSIASM, FATIGUE, STAMINA)).toEqual([60, 60, 0, 60]);
  // Acts run in order, so the second can't start before the first is finished.
  await expect(begin(2)).rejects.toBeDefined();
  await begin(1);
  // Starting the act costs 10 mood and 10 enthusiasm and adds 15 fatigue.
  expect(has(MOOD, ENTHUSIASM, FATIGUE)).toEqual([50, 50, 15]);
  // The act has begun, but its story must be answered before the player can perform.
  await expect(perform(LANTERNS)).rejects.toBeDefined();
  // The second answer raises the score by 5 percent. That isn't enough for a star, so the contest is repeated.
  expect((await hear(2)).buffIds).toEqual([1]);
  // 360 plus 5 percent is 378. Without a star the act isn't added to the finished ones and stays
  // current, so the next performance needs neither a new start nor another answer.
  const poor = await perform(FIRST);
  expect([scoreOf(poor.info), poor.castInfo!.stages.length, poor.castInfo!.curStage]).toEqual([378, 0, 1]);
  expect(scoreOf((await perform(LANTERNS)).info)).toBe(1870);
  // The second act judges outfits by other criteria than the first act, so the player wears another outfit.
  await begin(2);
  expect((await hear(1)).reward).toMatchObject([{ itemRefId: 200067, count: 5 }]);
  expect(scoreOf((await perform(TEA)).info)).toBe(2754);
  await begin(3);
  // The outfit then scores 1782 as in the audition, without the 5 percent bonus of the first act.
  await hear();
  expect(told(CmdCode.BuildingStarCastEndBc)).toEqual([]);
  await perform(LANTERNS);
  // The end is announced only after the last act, with a total of 1870 + 2754 + 1782 = 6406.
  const [end] = told(CmdCode.BuildingStarCastEndBc);
  expect(end).toMatchObject({ difficultyRefId: SMALLEST_ROLE, totalScore: 1870 + 2754 + 1782 });
  // The player has earned seven of nine stars, which raises the pay from 40 to 53.
  expect(has(COINS, POPULARITY, FATIGUE)).toEqual([53, 53, 45]);
  expect(await info()).toMatchObject({ nowSignAuditionId: 0, seasonTaskProgress: 1 });
  // The role stays marked as signed after the play has ended, so this audition remains closed to
  // the player.
  await expect(audition(LANTERNS)).rejects.toBeDefined();
});

it("doesn't start an act if the player is too tired", async () => {
  await audition(LANTERNS);
  await sign();
  // With 46 fatigue the start is refused. The check comes before the payment, so mood and
  // enthusiasm stay at 60.
  grant(game.player, [{ id: FATIGUE, count: 46 }]);
  await expect(begin(1)).rejects.toBeDefined();
  expect(has(MOOD, ENTHUSIASM, FATIGUE)).toEqual([60, 60, 46]);
});

it('rejects a new contract for a play that the player has left', async () => {
  await audition(LANTERNS);
  await sign();
  // Leaving a signed play costs 10 mood here, 60 - 10 = 50, and frees the player from the
  // contract.
  const { castInfo, nowSignAuditionId } = await ask(CmdCode.BuildingStarCastGiveUp, { auditionId });
  expect([castInfo!.isGiveUp, nowSignAuditionId, ...has(MOOD)]).toEqual([true, 0, 50]);
  await expect(sign()).rejects.toBeDefined();
});

it('pays the reward of each popularity level only once', async () => {
  await expect(ask(CmdCode.BuildingStarLevelUp)).rejects.toBeDefined();
  // 60 points are enough for level 2, but the level rises only when the player asks for it.
  grant(game.player, [{ id: POPULARITY, count: 60 }]);
  expect((await ask(CmdCode.BuildingStarLevelUp)).popularityLevel).toBe(2);
  await ask(CmdCode.BuildingStarLevelReward, { levelRewardRefId: 2 });
  // This claim fails because level 2 is already taken, the next because level 3 is above the
  // player's level. The 10 coins checked below come from the one successful claim.
  await expect(ask(CmdCode.BuildingStarLevelReward, { levelRewardRefId: 2 })).rejects.toBeDefined();
  await expect(ask(CmdCode.BuildingStarLevelReward, { levelRewardRefId: 3 })).rejects.toBeDefined();
  expect(has(COINS)).toEqual([10]);
  // `Array(3)` has only empty slots, but `for...of` still visits each of them. Failed auditions
  // count towards tasks, too.
  for (const _ of Array(3)) await audition(FIRST);
  const { task } = await ask(CmdCode.BuildingStarTaskReward, { refId: 11 });
  expect([task!.state, ...has(THREAD)]).toEqual([TaskState.Finished, 35]);
  // The season ends after 12 days. Rewards of finished tasks can still be claimed for two more days.
  for (const _ of Array(2)) await audition(FIRST);
  game.clock.leap(12 * DAY);
  await ask(CmdCode.BuildingStarTaskReward, { refId: 21 });
  // The ranking shows the 60 points granted above: neither the level-up nor the end of the season
  // has reduced them.
  expect((await ask(CmdCode.RankInfo, { type: popularity })).myRank).toMatchObject({ myScore: 60 });
});

it('restores more mood when the player rests with a friend', async () => {
  const { clock, player } = game;
  const [friend] = botsOf(player);
  befriend(player, friend!);
  // The same rest succeeds at the end of the test, once the player has fatigue to lose.
  await expect(ask(CmdCode.BuildingStarRest, { refId: 11 })).rejects.toBeDefined();
  // The friend's answer arrives later as a separate message, so the clock must move before the
  // shared rest.
  await ask(CmdCode.BuildingStarRestInvite, { playerId: friend!.id });
  clock.advance(MINUTE);
  expect(told(CmdCode.BuildingStarRestInviteResultBc)).toMatchObject([{ playerId: friend!.id }]);
  const { reward } = await ask(CmdCode.BuildingStarRest, { refId: 21 });
  // Mood rises by 16, from 60 to 76, and the rest uses 20 of the 60 stamina.
  expect([Number(reward[0]!.count), ...has(MOOD)]).toEqual([16, 76]);
  expect(has(STAMINA)).toEqual([40]);
  grant(player, [{ id: DIAMONDS, count: 1000 }]);
  // Read after the grant, so the difference below is just the price of five purchases. They add 20
  // stamina each: 40 + 5 * 20 = 140. A sixth is refused.
  const before = ownedCount(player, DIAMONDS);
  for (const _ of Array(5)) await ask(CmdCode.BuildingStarBuyVit);
  expect([before - ownedCount(player, DIAMONDS), ...has(STAMINA)]).toEqual([240, 140]);
  await expect(ask(CmdCode.BuildingStarBuyVit)).rejects.toBeDefined();
  // This rest can reduce fatigue by 15 or more, but the player is less tired than that.
  grant(player, [{ id: FATIGUE, count: 10 }]);
  expect(Number((await ask(CmdCode.BuildingStarRest, { refId: 11 })).reward[0]!.count)).toBe(10);
});

it('lets only the winner of a season ranking choose a stage outfit', async () => {
  const { clock, player } = game;
  const claim = (rankType: number) => ask(CmdCode.BuildingStarRankReward, { rankType });
  const dress = (rankType: number) =>
    ask(CmdCode.BuildingStarChangeRankTopImage, { rankType, clothingRefId: LANTERNS });
  const [run] = troupe.runs(player);
  // Adding to the season counters directly saves playing many acts. The score is enough for first
  // place, while a single finished play leaves others ahead in the second ranking.
  run!.score.add(1_000_000);
  run!.shows.add(1);
  await expect(claim(buildingStarScore)).rejects.toBeDefined();
  clock.leap(12 * DAY);
  const { playerRankInfo } = await info();
  // The order is that of the server's list of rankings. False means that the reward can still be
  // claimed.
  expect(playerRankInfo).toMatchObject([
    { rankType: buildingStarFinishCount, getRankReward: false },
    { rankType: buildingStarScore, getRankReward: false, rank: 1 },
  ]);
  expect(playerRankInfo[0]!.rank).toBeGreaterThan(1);
  expect((await claim(buildingStarScore)).rankInfo).toMatchObject({ getRankReward: true });
  await expect(claim(buildingStarScore)).rejects.toBeDefined();
  // The player isn't first in this ranking, so there is no outfit to choose.
  await expect(dress(buildingStarFinishCount)).rejects.toBeDefined();
  // The next season has begun, but the stage still shows the winners of the last season.
  clock.leap(2 * DAY);
  expect(await info()).toMatchObject({ globalInfo: { season: 2 }, seasonTaskProgress: 0, buyVitTimes: 0 });
  // The outfit is stored with the finished season, so the winner can still choose it in season 2,
  // but only once.
  await dress(buildingStarScore);
  await expect(dress(buildingStarScore)).rejects.toBeDefined();
  // A negative season asks for the whole history, which holds one season here.
  const { seasonInfos } = await ask(CmdCode.BuildingStarRankTopHistory, { season: -1 });
  const [shows, score] = seasonInfos[0]!.images;
  expect([seasonInfos.length, score!.playerName, score!.clothingRefId]).toEqual([1, player.record.nickname, LANTERNS]);
  // Someone else won this ranking. Their image must show clothes although no outfit was chosen for
  // it in this test.
  expect(shows!.clothingRefId.length).toBeGreaterThan(2);
});
