import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdRankType } from '#protocol/net';
import { DAY, HOUR } from '#world/Clock';
import { grant, ownedCount } from '#world/kit/goods';
import { recalculatePower, talentsOf } from '#world/kit/partners';
import { botsOf } from '#world/kit/people';
import type { Player } from '#world/Player';
import { Client } from '#world/testing/Client';
import { startAtLevel } from '#world/testing/past';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { arenaRanking, arenaRankOf, swapArenaRanks } from './arenaKit';

const game = setUpPlayer();
const [TICKET, COIN] = [100026, 100027];

/** Deletes the player's saved state of all features, so that the player can start again at another level. */
function forget({ record: { features } }: Player): void {
  for (const name of Object.keys(features)) delete features[name];
}

/** Lets the player start again at `level` and enter the arena. Returns the player's arena record. */
async function come(client: Client, player: Player, level: number) {
  forget(player);
  startAtLevel(player, level);
  // Restore all tickets now. Otherwise the server does this later, and changes the number that a test has set.
  await client.send(CmdCode.VipModuleChallengeCountList, {});
  return (await client.send(CmdCode.ArenaInfo, {})).vo!;
}

/** Requests new opponents, split into those ranked above and below `own`. */
async function opponents(client: Client, own: number) {
  const { items } = await client.send(CmdCode.ArenaMatch, { refId: 1, refresh: true });
  return {
    above: items.filter(({ currRank }) => currRank < own),
    below: items.filter(({ currRank }) => currRank > own),
  };
}

it('locks the arena below level 19, then gives a newcomer the last rank', async () => {
  const { client, player } = game;
  await expect(client.send(CmdCode.ArenaInfo, {})).rejects.toBeDefined();
  expect((await come(client, player, 19)).currRank).toBe(300);
  expect(new Set(arenaRanking(player)).size).toBe(300);
  const best = botsOf(player)[0]!;
  expect([arenaRankOf(player, best.id), arenaRanking(player).filter((id) => id > 0).length]).toEqual([1, 17]);
});

it('pays 10 coins per hour at the last rank, for one day at most', async () => {
  const { client, player, clock } = game;
  await come(client, player, 19);
  clock.skip(2 * DAY);
  const { reward, playerVO } = await client.send(CmdCode.ArenaTakeReward, {});
  expect([reward[0]?.itemRefId, Number(reward[0]?.count), playerVO?.autoRewards]).toEqual([COIN, 240, []]);
  await expect(client.send(CmdCode.ArenaTakeReward, {})).rejects.toBeDefined();
  swapArenaRanks(player, player.id, arenaRanking(player)[239]!);
  clock.advance(HOUR);
  expect(Number((await client.send(CmdCode.ArenaTakeReward, {})).reward[0]?.count)).toBe(20);
});

it('swaps ranks after a won challenge, but not after a lost one', async () => {
  const { client, player } = game;
  await come(client, player, 30);
  player.record.items[TICKET] = 3;
  const { above } = await opponents(client, 300);
  expect(above).toHaveLength(4);
  const [other] = above.toSorted((a, b) => a.currRank - b.currRank);
  const won = await client.send(CmdCode.ArenaChallenge, { playerId: other!.playerId });
  expect(won).toMatchObject({
    rank: { newRank: other!.currRank, oldRank: 300, enemyRank: 300 },
    historyRank: other!.currRank,
    result: { isVictory: true },
  });
  expect([ownedCount(player, TICKET), ownedCount(player, COIN)]).toEqual([2, 20]);
  expect([arenaRankOf(player), arenaRankOf(player, other!.playerId)]).toEqual([other!.currRank, 300]);
  const { items } = await client.send(CmdCode.ArenaChallengeList, {});
  expect(items).toMatchObject([{ oldRank: 300, newRank: other!.currRank, isVictory: true, isHost: true }]);
  const { result } = await client.send(CmdCode.BattleReport, { battleId: items[0]!.battleId });
  expect(result?.enemyLineup?.player?.nickname).toBe(other!.nickname);

  // With a single partner, the player loses against the strongest opponent.
  for (const talent of talentsOf(player)) talent.onBattle = talent === talentsOf(player)[0];
  recalculatePower(player);
  swapArenaRanks(player, player.id, arenaRanking(player)[1]!);
  const [best] = (await opponents(client, 2)).above;
  const lost = await client.send(CmdCode.ArenaChallenge, { playerId: best!.playerId });
  expect(lost).toMatchObject({ rank: { newRank: 2, oldRank: 2, enemyRank: 1 }, result: { isVictory: false } });
});

it('pays the reward for reaching a gallery only once', async () => {
  const { client, player } = game;
  await come(client, player, 30);
  grant(player, [
    { id: TICKET, count: 9 },
    { id: COIN, count: 5000 },
  ]);
  const buy = () => client.send(CmdCode.ShopPurchaseItem, { shopId: 7, shopItemRefId: 7009, count: 1 });
  await expect(buy()).rejects.toBeDefined();
  swapArenaRanks(player, player.id, arenaRanking(player)[212]!);
  const told = client.next(CmdCode.PlayerBc);
  const climb = async () => {
    const { above } = await opponents(client, arenaRankOf(player));
    return client.send(CmdCode.ArenaChallenge, { playerId: above.at(-1)!.playerId });
  };
  const { rank } = await climb();
  expect(rank?.reward.map(({ itemRefId }) => itemRefId)).toEqual([100002, COIN]);
  expect((await told).attr[0]?.key).toBe('arenaMaxRank');
  expect((await buy()).reward).toHaveLength(1);
  // The reward for reaching a gallery (a range of ranks) is only paid the first time.
  swapArenaRanks(player, player.id, arenaRanking(player)[212]!);
  expect((await climb()).rank?.reward).toEqual([]);
});

it('refuses invalid challenges without taking tickets', async () => {
  const { client, player } = game;
  await come(client, player, 25);
  swapArenaRanks(player, player.id, arenaRanking(player)[199]!);
  player.record.items[TICKET] = 7;
  const { above, below } = await opponents(client, 200);
  const fast = (playerId: number, count: number) => client.send(CmdCode.ArenaFastChallenge, { playerId, count });
  const refused = [
    client.send(CmdCode.ArenaChallenge, { playerId: arenaRanking(player)[0]! }),
    client.send(CmdCode.ArenaChallenge, { playerId: below[0]!.playerId }),
    fast(above[0]!.playerId, 1),
    fast(below[0]!.playerId, 6),
    fast(below[0]!.playerId, 0),
  ];
  for (const one of refused) await expect(one).rejects.toBeDefined();
  expect(ownedCount(player, TICKET)).toBe(7);
  const { reward } = await fast(below[0]!.playerId, 5);
  expect(reward.map((one) => Number(one.reward[0]?.count))).toEqual([20, 20, 20, 20, 20]);
  await expect(fast(below[0]!.playerId, 5)).rejects.toBeDefined();
  expect([ownedCount(player, TICKET), arenaRankOf(player)]).toEqual([2, 200]);
});

it('updates the best rank of a player who moves up because another one enters', async () => {
  const { client, player, world } = game;
  await come(client, player, 19);
  await come(...(await Client.enter(world, 'b')), 30);
  expect((await client.send(CmdCode.ArenaInfo, {})).vo).toMatchObject({ currRank: 299, historyRank: 299 });
});

it('notifies the player who lost a rank, and saves the replay for both players', async () => {
  const { client, player, world } = game;
  await come(client, player, 19);
  const [other, strong] = await Client.enter(world, 'b');
  await come(other, strong, 30);
  // The newcomer gets the last rank. The player moves up, because a simulated opponent was removed.
  expect([arenaRankOf(player), arenaRankOf(strong)]).toEqual([299, 300]);
  strong.record.items[TICKET] = 1;
  // Near rank 1, all players with a better rank are offered as opponents.
  for (const [one, place] of [
    [player, 4],
    [strong, 5],
  ] as const)
    swapArenaRanks(player, one.id, arenaRanking(player)[place - 1]!);
  await opponents(other, 5);
  const told = client.next(CmdCode.ArenaRankBc);
  await other.send(CmdCode.ArenaChallenge, { playerId: player.id });
  expect((await told).currRank).toBe(5);
  for (const [one, isVictory, newRank] of [
    [client, false, 5],
    [other, true, 4],
  ] as const) {
    const [report] = (await one.send(CmdCode.ArenaChallengeList, {})).items;
    expect(report).toMatchObject({ isVictory, isHost: isVictory, newRank });
    const { result } = await one.send(CmdCode.BattleReport, { battleId: report!.battleId });
    expect([result?.isVictory, result?.selfLineup?.player?.playerId]).toEqual([isVictory, strong.id]);
  }
});

it('lets one or two opponents a day challenge the player', async () => {
  const { client, player, clock } = game;
  await come(client, player, 25);
  swapArenaRanks(player, player.id, arenaRanking(player)[99]!);
  clock.skip(7 * DAY);
  const { items } = await client.send(CmdCode.ArenaChallengeList, {});
  expect(items.length).toBeGreaterThanOrEqual(7);
  expect(items.length).toBeLessThanOrEqual(14);
  for (const { isHost, isVictory, oldRank, newRank } of items)
    expect([isHost, newRank > oldRank]).toEqual([false, !isVictory]);
  const { email } = await client.send(CmdCode.EmailList, {});
  expect(email.filter(({ title }) => title === '擂台周奖')).toHaveLength(1);
});

it('restores eight arena tickets per day', async () => {
  const { client, player, clock } = game;
  await come(client, player, 19);
  player.record.items[TICKET] = 0;
  clock.skip(DAY);
  expect(ownedCount(player, TICKET)).toBe(8);
});

it('limits the arena ranking to the first 100 ranks', async () => {
  const { client, player } = game;
  const before = await client.send(CmdCode.RankInfo, { type: CmdRankType.arena, index: 1, pageSize: 0 });
  expect([before.rankInfos.length, before.myRank?.myRank]).toEqual([100, 0]);
  await come(client, player, 19);
  const after = await client.send(CmdCode.RankInfo, { type: CmdRankType.arena, index: 1, pageSize: 0 });
  expect([after.rankInfos[0]?.playerName, after.myRank?.myRank]).toEqual([botsOf(player)[0]!.record.nickname, 300]);
});
