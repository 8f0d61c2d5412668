import { expect, it } from 'vitest';
import { roleNameRef } from '#data/ref/tables/tables';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, CmdRankType } from '#protocol/net';
import { Clock, DAY, HOUR } from '../Clock';
import type { Player } from '../Player';
import { setUpPlayer } from '../testing/setUpPlayer';
import { createWorld } from '../world';
import { chatLinesOf, sendChat } from './chat';
import { definePlayerState } from './defineState';
import { defineBotHabit } from './habits';
import { botsOf, competitorsInArea, isNameTaken, publicProfile, REGULAR_BOTS_PER_SERVER } from './people';
import { defineRankingBoard } from './ranks';
import { loadRows } from './tables';

const letters = definePlayerState('test letters', () => ({ count: 0, luck: [] as number[] }));
defineBotHabit('test letter', DAY, (neighbour, _, random) => {
  letters(neighbour).count++;
  letters(neighbour).luck.push(random());
});

const fair = definePlayerState(
  'test fair',
  () => ({ points: 0 }),
  ({ record }) => ({ points: record.level }),
);
const board = defineRankingBoard(CmdRankType.homeProsperity, (player) => fair(player).points, [
  { rank: '1', reward: '1_100002_50' },
  { rank: '2_30', reward: '1_100002_10' },
]);

const game = setUpPlayer();
const all = (of: (player: Player) => number): number[] => botsOf(game.player).map(of);

it('creates 30 bots per server, with unique names and a different level each', () => {
  for (let i = 0; i < 100; i++) game.world.createRole(`player ${i}`, 128);
  const names = [...game.world.players.values()].map(({ record }) => record.nickname);
  expect(new Set(names).size).toBe(names.length);
  const cards = botsOf(game.player).map(publicProfile);
  expect(cards).toHaveLength(REGULAR_BOTS_PER_SERVER);
  expect(cards.map(({ level }) => level)).toEqual(Array.from({ length: 30 }, (_, i) => 30 - i));
  expect([...new Set(cards.map(({ identityRefId }) => identityRefId))]).toEqual([6, 5, 4, 3, 2, 1]);
});

it('gives bots no names that the game suggests to players', () => {
  const rows = loadRows(roleNameRef);
  const offered = rows.flatMap(({ xing }) => rows.map(({ ming }) => xing + ming));
  expect(offered.filter((name) => isNameTaken(game.world, name))).toEqual([]);
});

it('makes each bot do a daily action once a day, at times spread over the day', async () => {
  game.clock.advance(DAY / 2);
  const half = all((neighbour) => letters(neighbour).count);
  expect(half.filter((count) => count === 1)).toHaveLength(REGULAR_BOTS_PER_SERVER / 2);
  game.clock.advance(DAY / 2);
  expect(new Set(all((neighbour) => letters(neighbour).count))).toEqual(new Set([1]));

  const clock = new Clock(() => Date.UTC(2026, 5, 1, 4));
  const twin = await createWorld({ clock });
  const player = twin.createRole('a', 128);
  clock.advance(DAY);
  const luck = botsOf(player).map((neighbour) => letters(neighbour).luck);
  expect(botsOf(game.player).map((neighbour) => letters(neighbour).luck)).toEqual(luck);
  await twin.close();
});

it('catches up on at most one day of missed bot actions', async () => {
  let now = game.clock.now();
  const clock = new Clock(() => now);
  const world = await createWorld({ clock });
  const [neighbour] = botsOf(world.createRole('a', 128));
  for (const pause of [HOUR, 5 * DAY, 0]) {
    now += pause;
    clock.tick();
  }
  expect(letters(neighbour!).count).toBe(1);
  await world.close();
});

it('limits cross-server contests and chats to servers of the same area', () => {
  const [near, far] = [127, 11].map((serverId) => game.world.createRole('b', serverId));
  const rivals = competitorsInArea(game.player);
  expect([rivals.length, rivals.includes(near!), rivals.includes(far!)]).toEqual([
    2 * REGULAR_BOTS_PER_SERVER + 2,
    true,
    false,
  ]);
  sendChat(near!, ChatChannel.kuaFu, { msg: '你好' });
  const heard = [game.player, far!].map((one) => chatLinesOf(one, ChatChannel.kuaFu).map(({ msg }) => msg));
  expect(heard).toEqual([expect.arrayContaining(['你好']), expect.not.arrayContaining(['你好'])]);
});

it('ranks players together with bots, and rewards them by rank', async () => {
  expect([board.own(game.player).myRank, board.reward(game.player)]).toEqual([0, []]);
  fair(game.player).points = 25.5;
  expect(board.reward(game.player)).toEqual([{ id: 100002, count: 10 }]);
  fair(game.player).points = 1000;
  expect(board.reward(game.player)).toEqual([{ id: 100002, count: 50 }]);
  const { rankInfos, myRank } = await game.client.send(CmdCode.RankInfo, { type: CmdRankType.homeProsperity });
  expect(rankInfos).toHaveLength(REGULAR_BOTS_PER_SERVER + 1);
  expect(rankInfos[0]).toMatchObject({ playerName: game.player.record.nickname, playerScore: 1000 });
  expect(rankInfos[1]).toMatchObject({ level: 30, playerPersonality: expect.arrayContaining([expect.anything()]) });
  expect(myRank).toMatchObject({ myRank: 1, myScore: 1000 });
  const page = { type: CmdRankType.makeMoney, index: 11, pageSize: 10 };
  const reqInfo = [page, page];
  const { rspInfo } = await game.client.send(CmdCode.RankListInfo, { reqInfo });
  expect(rspInfo.map(({ rankInfos }) => rankInfos.map(({ level }) => level))).toEqual([
    [20, 19, 18, 17, 16, 15, 14, 13, 12, 11],
  ]);
});
