import { beforeEach, expect, it } from 'vitest';
import { PrivilegeType } from '#features/payments/privilege/PrivilegeRules';
import { CmdCode } from '#protocol/codes';
import { SuperFactoryState } from '#protocol/net';
import { HOUR } from '#world/Clock';
import { grant, ownedCount } from '#world/kit/goods';
import { addPartner, powerOf, talentsOf } from '#world/kit/partners';
import { privilegesOf } from '#world/kit/privileges';
import { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const [BRICKS, DIAMONDS, GOLD] = [200002, 100002, 100005];
const TEAM = [101, 102, 103, 104, 105];
const KILN = 1;

const game = setUpPlayer();
const start = (refId = KILN, productId = BRICKS) =>
  game.client.send(CmdCode.SuperFactoryStart, { refId, talentRefId: TEAM, productId });
const kiln = async () => (await game.client.send(CmdCode.SuperFactoryInfo, {})).info[0]!;

beforeEach(() => {
  const { player } = game;
  player.record.level = 13;
  for (const id of TEAM) addPartner(player, id);
  for (const talent of talentsOf(player)) talent.level = 30;
  grant(player, [
    { id: DIAMONDS, count: 500 },
    { id: GOLD, count: 100_000 },
  ]);
});

it('pays out a production once, and only after it has finished', async () => {
  const before = ownedCount(game.player, BRICKS);
  await expect(start(2, 100098)).rejects.toBeDefined();
  await start();
  await expect(start()).rejects.toBeDefined();
  const { startTime } = await kiln();
  expect((await kiln()).state).toBe(SuperFactoryState.producing);
  await expect(
    game.client.send(CmdCode.SuperFactoryComplete, { refId: KILN, fastComplete: false }),
  ).rejects.toBeDefined();
  game.clock.advance(2 * HOUR);
  const { state, plunderedCount, plunderName, startTime: same } = await kiln();
  expect([state, same]).toEqual([SuperFactoryState.canReceived, startTime]);
  // Bots have raided the production. Each raid costs 5% of the output.
  expect(plunderName).toHaveLength(plunderedCount);
  expect(plunderedCount).toBeGreaterThan(0);
  const { info } = await game.client.send(CmdCode.SuperFactoryComplete, { refId: KILN, fastComplete: false });
  expect(info?.state).toBe(SuperFactoryState.free);
  expect(ownedCount(game.player, BRICKS) - before).toBe(Math.floor(30 * (1 - 0.05 * plunderedCount)));
  await expect(
    game.client.send(CmdCode.SuperFactoryComplete, { refId: KILN, fastComplete: false }),
  ).rejects.toBeDefined();
});

it('keeps a production after a new login if a privilege unlocked the factory', async () => {
  const bought = { refId: 2, productId: 100098 };
  privilegesOf(game.player)[PrivilegeType.guard] = { expireTime: -1, given: 0 };
  await start(bought.refId, bought.productId);
  const again = await Client.login(game.world, 'a', { isNew: false });
  const { info } = await again.send(CmdCode.SuperFactoryInfo, {});
  expect(info.map(({ refId, productId }) => [refId, productId])).toContainEqual([bought.refId, bought.productId]);
  game.clock.advance(8 * HOUR);
  const { reward } = await again.send(CmdCode.SuperFactoryComplete, { refId: bought.refId, fastComplete: false });
  expect(reward).toHaveLength(1);
});

it("hands over finished goods after the factory's privilege has expired", async () => {
  const { client, clock, player } = game;
  const lines = async () => (await client.send(CmdCode.SuperFactoryInfo, {})).info.map(({ refId }) => refId);
  privilegesOf(player)[PrivilegeType.guard] = { expireTime: (clock.now() + HOUR) / 1000, given: 0 };
  await start(2, 100098);
  clock.advance(8 * HOUR);
  expect(await lines()).toEqual([KILN, 2]);
  await client.send(CmdCode.SuperFactoryComplete, { refId: 2, fastComplete: false });
  expect(await lines()).toEqual([KILN]);
  await start();
});

it('finishes a production that was started before a new login', async () => {
  await start();
  const again = await Client.login(game.world, 'a', { isNew: false });
  const stateNow = async () => (await again.send(CmdCode.SuperFactoryInfo, {})).info[0]!.state;
  expect(await stateNow()).toBe(SuperFactoryState.producing);
  game.clock.advance(2 * HOUR);
  expect(await stateNow()).toBe(SuperFactoryState.canReceived);
});

it('decides raids by power, and limits the daily raids of each partner', async () => {
  const { client, player } = game;
  const own = TEAM.reduce((sum, id) => sum + powerOf(player, id), 0);
  const { info: targets } = await client.send(CmdCode.SuperFactoryPlunderList, { refId: KILN });
  expect(targets).toHaveLength(12);
  const byPower = [...targets].sort((a, b) => Number(a.power) - Number(b.power));
  const [weak, strong] = [byPower[0]!, byPower.at(-1)!];
  expect([Number(weak.power) < own, Number(strong.power) > own]).toEqual([true, true]);
  const raid = (targetPlayerId: number) =>
    client.send(CmdCode.SuperFactoryPlunder, { targetPlayerId, refId: KILN, talentRefId: TEAM });

  const before = ownedCount(player, BRICKS);
  const won = await raid(weak.playerInfo!.playerId);
  expect([won.result?.isVictory, ownedCount(player, BRICKS) - before]).toEqual([true, 3]);
  expect(won.talentPlunder.map(({ surplusCount }) => surplusCount)).toEqual([2, 2, 2, 2, 2]);
  expect((await raid(strong.playerInfo!.playerId)).result?.isVictory).toBe(false);

  // The highest power bonus is enough to beat the strong target. The bonus only counts for one raid.
  for (let i = 0; i < 20; i++) await client.send(CmdCode.SuperFactoryAddAtk, {});
  await expect(client.send(CmdCode.SuperFactoryAddAtk, {})).rejects.toBeDefined();
  expect((await raid(strong.playerInfo!.playerId)).result?.isVictory).toBe(true);
  expect((await client.send(CmdCode.SuperFactoryInfo, {})).addAtkCount).toBe(0);

  await expect(raid(weak.playerInfo!.playerId)).rejects.toBeDefined();
  await client.send(CmdCode.SuperFactoryPlunderBuyCount, {});
  expect((await raid(byPower[1]!.playerInfo!.playerId)).result?.isVictory).toBe(true);
});

it('removes a target from the list after its last possible raid', async () => {
  const { client } = game;
  await client.send(CmdCode.SuperFactoryPlunderBuyCount, {});
  const { info: targets } = await client.send(CmdCode.SuperFactoryPlunderList, { refId: KILN });
  const [weak] = targets.sort((a, b) => Number(a.power) - Number(b.power));
  const isTold = client.next(CmdCode.SuperFactoryPlunderRefreshBc);
  const raid = { targetPlayerId: weak!.playerInfo!.playerId, refId: KILN, talentRefId: TEAM };
  for (let raids = weak!.plunderedCount; raids < 3; raids++) await client.send(CmdCode.SuperFactoryPlunder, raid);
  await isTold;
  const { info: left } = await client.send(CmdCode.SuperFactoryPlunderList, { refId: KILN });
  expect(left.map(({ playerInfo }) => playerInfo!.playerId)).not.toContain(raid.targetPlayerId);
});

it('charges a fee for ending a production early and pays the goods made so far', async () => {
  await start();
  game.clock.advance(HOUR);
  const { plunderedCount } = await kiln();
  const [bricks, diamonds] = [ownedCount(game.player, BRICKS), ownedCount(game.player, DIAMONDS)];
  await game.client.send(CmdCode.SuperFactoryComplete, { refId: KILN, fastComplete: true });
  expect(ownedCount(game.player, BRICKS) - bricks).toBe(Math.floor(15 * (1 - 0.05 * plunderedCount)));
  expect(ownedCount(game.player, DIAMONDS)).toBe(diamonds - 20);
});
