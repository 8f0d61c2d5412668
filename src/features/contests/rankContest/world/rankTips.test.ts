import { expect, it, vi } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdRankType } from '#protocol/net';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { addGuildMember, guildOf, guildsOnServer, isGuildFull, removeGuildMember } from '#world/kit/guilds';
import { recordAction } from '#world/kit/recordAction';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const { activityMakeMoney } = CmdRankType;
const game = setUpPlayer();
const board = async () => {
  const { myRank, rankInfos } = await game.client.send(CmdCode.RankInfo, { type: activityMakeMoney });
  return {
    place: myRank!.myRank,
    own: Number(myRank!.myScore),
    scores: rankInfos.map((one) => Number(one.playerScore)),
  };
};

it('notifies the player of a lost rank, and of a rank reward within reach', async () => {
  const { client, clock, player } = game;
  const news = () => client.next(CmdCode.ActivityRankScoreChangeBc);
  clock.leap(DAY);
  const { scores } = await board();
  // The player is one point behind rank 3, which has a reward of its own.
  recordAction(player, 'earn', scores[2]! - 1);
  const near = news();
  clock.advance(MINUTE);
  const { place, scores: now, own } = await board();
  expect(await near).toMatchObject({
    reduces: [],
    nextRewards: [{ targetRank: 3, needScore: now[2]! - own + 1 }],
  });
  const overtaken = news();
  clock.advance(12 * HOUR);
  const { place: later } = await board();
  const { reduces } = await overtaken;
  expect([reduces[0]?.oldRank, reduces[0]!.nowRank > place, later > place]).toEqual([place, true, true]);
});

it('reports no lost rank when the player moves to a guild that ranks lower', async () => {
  const { clock, player } = game;
  clock.leap(9 * DAY);
  const [best, ...others] = guildsOnServer(player);
  const told = vi.spyOn(player, 'tell');
  for (const guild of [best!, others.findLast((one) => !isGuildFull(one))!]) {
    if (guildOf(player)) removeGuildMember(guildOf(player)!, player);
    addGuildMember(guild, player);
    clock.advance(MINUTE);
  }
  const news = told.mock.calls.filter(([code]) => code === CmdCode.ActivityRankScoreChangeBc);
  expect(news.flatMap(([, body]) => (body as { reduces: unknown[] }).reduces)).toEqual([]);
});
