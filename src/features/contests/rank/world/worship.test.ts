import { beforeEach, expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdRankType, CmdRemoteSystemRankType } from '#protocol/net';
import { DAY } from '#world/Clock';
import { grant, ownedCount } from '#world/kit/goods';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const { makeMoney, popularity, power, soulmateIntimacy } = CmdRankType;
const { remote_power } = CmdRemoteSystemRankType;
const [RENOWN, INCOME_CARD] = [100004, 200011];
const TO_LEVEL_20 = 14_200;
const BOARDS = [power, makeMoney, popularity, soulmateIntimacy];

const game = setUpPlayer();
const ask = async (type: number[]) => (await game.client.send(CmdCode.RankDailyRewardInfo, { type })).type;
const isWaiting = async () => (await game.client.send(CmdCode.RankInfo, { type: power })).myRank?.dailyReward;

beforeEach(async () => {
  const { client, player } = game;
  await expect(client.send(CmdCode.RankDailyReward, { type: power })).rejects.toBeDefined();
  grant(player, [{ id: RENOWN, count: TO_LEVEL_20 }]);
});

it("rewards the player for worshipping a ranking's leader only once a day", async () => {
  const { client, player, world } = game;
  expect([await ask(BOARDS), await isWaiting()]).toEqual([[power, makeMoney], true]);
  const { rankInfos } = await client.send(CmdCode.RankInfo, { type: power });
  const before = ownedCount(player, INCOME_CARD);
  const { show, reward } = await client.send(CmdCode.RankDailyReward, { type: power });
  expect([show?.playerName, reward]).toMatchObject([rankInfos[0]!.playerName, [{ itemRefId: INCOME_CARD, count: 5 }]]);
  expect(show!.look!.clothingRefId.length).toBeGreaterThan(0);
  await expect(client.send(CmdCode.RankDailyReward, { type: power })).rejects.toBeDefined();
  expect([await ask(BOARDS), await isWaiting(), ownedCount(player, INCOME_CARD) - before]).toEqual([
    [makeMoney],
    false,
    5,
  ]);

  await client.send(CmdCode.RemoteSystemRankDailyReward, { type: remote_power });
  await expect(client.send(CmdCode.RemoteSystemRankDailyReward, { type: remote_power })).rejects.toBeDefined();
  world.clock.leap(DAY);
  expect([await ask(BOARDS), await isWaiting()]).toEqual([[power, makeMoney], true]);
});

it('returns the requested part of the cross-server ranking', async () => {
  const { client } = game;
  const all = await client.send(CmdCode.RemoteSystemRankInfo, { type: power, index: 1, pageSize: 20 });
  const scores = all.rankInfos.map(({ playerScore }) => Number(playerScore));
  expect([scores.length, scores]).toEqual([20, [...scores].sort((a, b) => b - a)]);
  expect(new Set(all.rankInfos.map(({ serverId }) => serverId)).size).toBeGreaterThan(1);
  const few = await client.send(CmdCode.RemoteSystemRankInfo, { type: power, index: 4, pageSize: 2 });
  expect(few.rankInfos.map(({ playerId }) => playerId)).toEqual(
    all.rankInfos.slice(3, 5).map(({ playerId }) => playerId),
  );
});
