import { afterAll, beforeAll, expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdRankType } from '#protocol/net';
import { DAY, HOUR } from '../../Clock';
import type { Player } from '../../Player';
import { setUpPlayer } from '../../testing/setUpPlayer';
import { calendar } from '../calendar';
import { DIAMONDS, ownedCount } from '../goods';
import { addGuildMember, guildsInArea, guildsOnServer, removeGuildMember } from '../guilds';
import { rankingMeasures } from '../measures';
import { botsOf, competitorsOnServer, requirePlayer } from '../people';
import { createRankingBoard, rankingBoards } from '../ranks';
import { recordAction } from '../recordAction';
import { botScore } from '../rivals';
import { activity } from './activity';
import { activityFiles } from './files';
import { activityHooks } from './memory';
import { ranking } from './ranking';

const { kfRankActivity, RankActivity } = CmdEnumActivityType;

/**
 * Contest for these tests. Its activity file is changed to count recruited partners instead of power. A copy of the
 * file, "across", ranks the players of all servers in an area.
 */
const contest = activityFiles.get('powerContest')!;
const { lines } = calendar;
const life = activityHooks.get(kfRankActivity);
beforeAll(() => {
  const recruits = { ...contest, score: { by: 'recruit', pace: 10 } };
  activityFiles.set('powerContest', recruits).set('across', { ...recruits, id: 9999, type: 'kfRankActivity' });
  calendar.lines = ['powerContest', 'across'].map((name) => ({ activity: name, from: 1, runs: 2, awards: 1 }));
});
afterAll(() => {
  activityFiles.set('powerContest', contest).delete('across');
  calendar.lines = lines;
  if (life) activityHooks.set(kfRankActivity, life);
  else activityHooks.delete(kfRankActivity);
});

const across = activity(kfRankActivity, {
  ranking: ranking({ across: true, bands: () => [{ rank: '1_1', reward: `1_${DIAMONDS}_50` }] }),
});
const game = setUpPlayer();
const farOf = (player: Player) => across.runs(player)[0]!.ranking;

it('ranks players by the action that the activity file names', async () => {
  const { client, clock, player } = game;
  const type = CmdRankType.activityPower;
  const own = async () => (await client.send(CmdCode.RankInfo, { type })).myRank;
  recordAction(player, 'recruit', 100);
  recordAction(player, 'hire', 100);
  expect(await own()).toMatchObject({ myRank: 1, myScore: 100 });
  clock.leap(2 * DAY);
  const { dynamicActivityInfo } = await client.send(CmdCode.GetDynamicActivityInfo, {});
  const { activityId } = dynamicActivityInfo.find(({ activityType }) => activityType === RankActivity)!;
  recordAction(player, 'recruit', 100);
  expect(await own()).toMatchObject({ myScore: 100 });
  const before = ownedCount(player, DIAMONDS);
  await client.send(CmdCode.DynamicRankActivityReward, { activityId, guildReward: false });
  expect(ownedCount(player, DIAMONDS) - before).toBe(200);
});

it.each([
  ['the highest growth of a value since the start', false, 4],
  ['the highest total value', true, 5],
])('ranks players by %s', (_, isWhole, score) => {
  const { player } = game;
  rankingMeasures.set('recruit', { now: ({ record }) => record.level, isWhole });
  try {
    for (const level of [1, 5, 3]) {
      player.record.level = level;
      recordAction(player, 'event');
    }
    const [first] = farOf(player).list();
    expect([farOf(player).score, first!.playerScore === first!.level]).toEqual([score, isWhole]);
  } finally {
    rankingMeasures.delete('recruit');
  }
});

it('counts the progress of offline players until the contest ends', () => {
  const { clock, player, world } = game;
  rankingMeasures.set('recruit', { now: ({ record }) => record.level });
  try {
    const rival = world.createRole('b', 127);
    for (const one of [player, rival]) recordAction(one, 'event');
    const score = () =>
      farOf(player)
        .list()
        .find(({ playerId }) => playerId === rival.id)?.playerScore;
    rival.record.level += 1000;
    expect(score()).toBe(1000);
    rival.record.level += 500;
    clock.leap(2 * DAY);
    expect(score()).toBe(1500);
    rival.record.level += 500;
    expect(score()).toBe(1500);
  } finally {
    rankingMeasures.delete('recruit');
  }
});

it('adjusts the scores of bots to the best player when the first player joins', () => {
  const { player, world } = game;
  const daily = (count: number) => rankingMeasures.set('recruit', { daily: () => count });
  const best = (one: Player): number => Number(rankingBoards.get(CmdRankType.activityPower)!.list(one)[0]!.playerScore);
  try {
    daily(10 ** 6);
    expect(best(competitorsOnServer(world, 127)[0]!)).toBeLessThan(100);
    const newcomer = world.createRole('b', 127);
    expect(best(newcomer)).toBeGreaterThan(10 ** 5);
    daily(10 ** 9);
    expect(best(newcomer)).toBeLessThan(10 ** 7);
    expect(best(player)).toBeGreaterThan(10 ** 8);
  } finally {
    rankingMeasures.delete('recruit');
  }
});

it('ranks the players of all servers in an area together', () => {
  const { clock, player, world } = game;
  clock.leap(12 * HOUR);
  const servers = new Set(
    farOf(player)
      .list()
      .map(({ serverId }) => serverId),
  );
  expect([...servers].sort()).toEqual([127, 128]);
  const rival = world.createRole('b', 127);
  recordAction(player, 'recruit', 500);
  recordAction(rival, 'recruit', 501);
  expect([player, rival].map((one) => farOf(one).own().myRank)).toEqual([2, 1]);
  clock.leap(1.5 * DAY);
  expect([player, rival].map((one) => farOf(one).owed())).toEqual([[], [{ id: DIAMONDS, count: 50 }]]);
});

it('continues a contest that ended too early because of a calendar error', () => {
  const { clock, player, world } = game;
  const rival = world.createRole('b', 127);
  const places = () => [player, rival].map((one) => farOf(one).own().myRank);
  recordAction(player, 'recruit', 500);
  clock.leap(DAY);
  const { lines: planned } = calendar;
  try {
    calendar.lines = planned.map((line) => ({ ...line, runs: 1 }));
    expect(places()).toEqual([1, 0]);
  } finally {
    calendar.lines = planned;
  }
  recordAction(rival, 'recruit', 501);
  clock.leap(DAY);
  expect(places()).toEqual([2, 1]);
});

it('ranks guilds by the total score of their members', () => {
  const { player } = game;
  const score = ({ isNeighbour }: Player): number => (isNeighbour ? 1 : 1000);
  const bands = [{ rank: '1_1', reward: `1_${DIAMONDS}_5` }];
  const board = createRankingBoard(score, bands, { across: true, guilds: true });
  expect(board.list(player)).toHaveLength(guildsInArea(player).length);
  // The area has two servers with the same number of guilds. No two guilds have the same name.
  const names = new Set(board.list(player).map(({ playerName }) => playerName));
  expect(names.size).toBe(2 * guildsOnServer(player).length);
  expect(board.own(player)).toEqual({ myRank: 0, myScore: 0 });
  const guild = guildsOnServer(player).at(-1)!;
  addGuildMember(guild, player);
  expect(board.own(player)).toEqual({ myRank: 1, myScore: 1001 });
  expect(board.list(player)[0]).toMatchObject({ playerName: guild.name, playerScore: 1001, serverId: 128 });
  expect(board.reward(player)).toEqual([{ id: DIAMONDS, count: 5 }]);
  removeGuildMember(guild, player);
  expect(board.own(player).myRank).toBe(0);
});

it('lets different bots win different contests', () => {
  const { clock, player } = game;
  const startTime = clock.now();
  clock.leap(5 * DAY);
  const winners = Array.from({ length: 20 }, (_, round) => {
    const span = { activityId: `${round}`, startTime, endTime: startTime + 5 * DAY };
    const scores = botsOf(player).map((one) => [botScore(one, 1000, span), one.id] as const);
    return scores.sort(([a], [b]) => b - a)[0]!;
  });
  expect(new Set(winners.map(([, id]) => id)).size).toBeGreaterThan(5);
  expect(Math.min(...winners.map(([score]) => score))).toBeGreaterThan(5000);
  expect(winners.every(([, id]) => requirePlayer(game.world, id).record.level > 5)).toBe(true);
});
