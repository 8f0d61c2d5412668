import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { ChatChannel } from '#protocol/net';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { type ActivityFile, activityFiles } from '#world/kit/activity/files';
import type { Round } from '#world/kit/activity/parts';
import { chatLinesOf } from '#world/kit/chat';
import { befriend } from '#world/kit/friends';
import { ownedCount } from '#world/kit/goods';
import { botsOf } from '#world/kit/people';
import type { RankingEntry } from '#world/kit/ranks';
import type { Player } from '#world/Player';
import { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { currentSpokesman, latestSpokesmanTerm, wealthState } from './wealth';

/** The world starts at noon on 1 June, shortly after a new term has begun. */
const game = setUpPlayer();
const [FRAME, BUBBLE, TITLE] = [1700015, 1800015, 1900119];
const INCOME_CARD = 200011;
const [MUTE, RESTRICTION] = [1, 2];

const loadInfo = (client = game.client) => client.send(CmdCode.SpokesmanInfo, {});

/** Ends a contest in which the player reached rank `at`. */
function endContest(contest: string, at = 1): void {
  const { player, world } = game;
  const others = at > 1 ? botsOf(player).map(({ id }): RankingEntry => ({ id, score: 1 })) : [];
  const file = activityFiles.get(contest) as ActivityFile;
  world.events.emit('ranked', { player, file } as Round, others.toSpliced(at - 1, 0, { id: player.id, score: 1 }));
}

function takeOffice(player: Player): void {
  const { terms } = wealthState(player);
  terms.push({ ...terms.pop()!, places: [{ id: player.id, score: 200 }] });
}

it('names the player with the most wealth points spokesman on the 15th', async () => {
  const { client, clock, player } = game;
  const before = (await loadInfo()).curInfo!.playerId;
  endContest('earningsContest', 2);
  endContest('powerContest', 8);
  const rank = () => client.send(CmdCode.SpokesmanRank, { index: 1, pageSize: 20 });
  expect(Number((await rank()).myInfo!.score)).toBe(120);
  for (let i = 0; i < 4; i++) endContest('earningsContest');
  const settled = client.next(CmdCode.SpokesmanSettlementBc);
  clock.leap(13 * DAY + 17 * HOUR);
  expect((await loadInfo()).curInfo!.playerId).toBe(before);
  clock.advance(HOUR);
  expect((await settled).curInfo!.playerId).toBe(player.id);
  const { curInfo, nextSettlementTime, serveCount } = await loadInfo();
  expect([curInfo!.playerId, serveCount]).toEqual([player.id, 1]);
  expect(Number(nextSettlementTime)).toBe(Date.UTC(2026, 5, 30, 22));
  expect((await rank()).myInfo!.rank).toBe(-1);
  const { historyInfos } = await client.send(CmdCode.SpokesmanHistory, {});
  expect(historyInfos.map(({ cur }) => cur)).toEqual([false, false, false, false, true]);
  const past = { time: historyInfos.at(-1)!.time, index: 1, pageSize: 2 };
  const { playerInfo } = await client.send(CmdCode.SpokesmanHistoryRank, past);
  expect(playerInfo.map((row) => [row.rank, row.playerInfo!.playerId === player.id])).toEqual([
    [1, true],
    [2, false],
  ]);
});

it('lends the spokesman an avatar frame, chat bubble and title for one term', async () => {
  const { client, clock, player } = game;
  const wear = (type: number, refId: number) =>
    client.send(CmdCode.ChangePlayerPersonality, { playerPersonality: { type, refId } });
  const owns = () => [FRAME, BUBBLE].map((id) => ownedCount(player, id));
  await expect(wear(4, TITLE)).rejects.toBeDefined();
  for (let i = 0; i < 4; i++) endContest('earningsContest');
  clock.leap(14 * DAY);
  expect(owns()).toEqual([1, 1]);
  for (const [type, id] of [[2, FRAME] as const, [3, BUBBLE] as const, [4, TITLE] as const]) await wear(type, id);
  clock.leap(17 * DAY);
  expect(currentSpokesman(player)).not.toBe(player);
  expect(owns()).toEqual([0, 0]);
  const back = await Client.login(game.world, 'a', { isNew: false });
  const worn = back.player!.playerPersonality.map(({ refId }) => refId);
  for (const id of [FRAME, BUBBLE, TITLE]) expect(worn).not.toContain(id);
});

it('rewards the player for worshipping the spokesman only once a day', async () => {
  const { client, clock, player } = game;
  const bow = () => client.send(CmdCode.SpokesmanWish, {});
  await expect(bow()).rejects.toBeDefined();
  player.record.level = 30;
  expect((await bow()).rewards).toMatchObject([{ itemRefId: INCOME_CARD }]);
  await expect(bow()).rejects.toBeDefined();
  clock.advance(DAY);
  await bow();
  const claim = (refId: number) => client.send(CmdCode.SpokesmanReward, { refId });
  await expect(claim(1)).rejects.toBeDefined();
  takeOffice(player);
  expect((await claim(1)).rewards.length).toBeGreaterThan(0);
  for (const refId of [1, 2]) await expect(claim(refId)).rejects.toBeDefined();
});

it("blocks a banned player's public chat until the ban ends or is lifted", async () => {
  const { client, clock, player } = game;
  const [other, target] = await Client.enter(game.world, 'b');
  const say = (channel: number) => {
    clock.advance(5000);
    return other.send(CmdCode.SendChat, { channel, type: 1, msg: '早上好' });
  };
  const mute = () => client.send(CmdCode.SpokesmanShutup, { targetPlayerId: target.id });
  await expect(mute()).rejects.toBeDefined();
  takeOffice(player);
  const told = other.next(CmdCode.SpokesmanPermissionBc);
  expect((await mute()).dailyCount).toBe(1);
  expect((await told).vo).toMatchObject({ targetId: target.id, targetName: target.record.nickname, type: MUTE });
  await expect(say(1)).rejects.toBeDefined();
  const lift = (type: number) => client.send(CmdCode.SpokesmanPermissionCancel, { targetPlayerId: target.id, type });
  await expect(lift(RESTRICTION)).rejects.toBeDefined();
  await lift(MUTE);
  await say(1);
  await mute();
  clock.advance(HOUR - MINUTE);
  await expect(say(1)).rejects.toBeDefined();
  clock.advance(MINUTE);
  await say(1);
  await mute();
  await expect(mute()).rejects.toBeDefined();
  const stranger = [...game.world.players.values()].find(({ record }) => record.serverId !== 128)!;
  await expect(client.send(CmdCode.SpokesmanRestriction, { targetPlayerId: stranger.id })).rejects.toBeDefined();
});

it('lets a punished player answer the spokesman with a single prank', async () => {
  const { client, player } = game;
  const [other, target] = await Client.enter(game.world, 'b');
  const answer = () => other.send(CmdCode.SpokesmanPrankOther, { targetPlayerId: player.id, prankOptId: 11 });
  takeOffice(player);
  await expect(answer()).rejects.toBeDefined();
  await client.send(CmdCode.SpokesmanRestriction, { targetPlayerId: target.id });
  const hit = client.next(CmdCode.SpokesmanPrankOtherBc);
  await answer();
  expect((await hit).prankOptId).toBe(11);
  await expect(answer()).rejects.toBeDefined();
});

it('lets the spokesman send each friend one red packet a day', async () => {
  const { client, clock, player } = game;
  const [other, friend] = await Client.enter(game.world, 'b');
  const give = (targetId: number) => client.send(CmdCode.SpokesmanRedPackage, { serverId: 128, targetId });
  befriend(player, friend);
  await expect(give(friend.id)).rejects.toBeDefined();
  takeOffice(player);
  const packet = other.next(CmdCode.SpokesmanRedPacketBc);
  expect(await give(friend.id)).toMatchObject({ dailyCount: 1, record: { playerId: friend.id, sendCount: 1 } });
  const { uuid } = (await packet).rp!;
  await expect(give(friend.id)).rejects.toBeDefined();
  await expect(give(botsOf(player)[0]!.id)).rejects.toBeDefined();
  const take = (one: Client) => one.send(CmdCode.SpokesmanRedPacketGet, { uuid });
  await expect(take(client)).rejects.toBeDefined();
  expect((await take(other)).rewards).toHaveLength(2);
  await expect(take(other)).rejects.toBeDefined();
  await client.send(CmdCode.SpokesmanGlobalRedPackage, {});
  await expect(client.send(CmdCode.SpokesmanGlobalRedPackage, {})).rejects.toBeDefined();
  const { rps } = await loadInfo(other);
  expect(rps).toMatchObject([{ playerId: player.id, reward: false }]);
  const [line] = chatLinesOf(player, ChatChannel.World).slice(-1);
  expect(JSON.parse(line!.data!)).toEqual({ type: 304, uniqueId: rps[0]!.uuid });
  clock.advance(DAY);
  expect((await give(friend.id)).record!.sendCount).toBe(2);
});

it('lets a bot as spokesman send red packets and ban players from the chat', async () => {
  const { client, clock, player } = game;
  await loadInfo();
  const [spokesman] = botsOf(player);
  const { terms } = wealthState(player);
  expect(terms).toHaveLength(4);
  terms.push({ ...latestSpokesmanTerm(player), places: [{ id: spokesman!.id, score: 140 }] });
  befriend(player, spokesman!);
  clock.advance(DAY);
  expect((await loadInfo()).rps).toMatchObject([{ playerId: spokesman!.id, reward: false }]);
  const tease = () => client.send(CmdCode.PrankOther, { targetId: spokesman!.id, prankOptId: 11 });
  const silenced = client.next(CmdCode.SpokesmanPermissionBc);
  await tease();
  await tease();
  clock.advance(2 * MINUTE);
  expect((await silenced).vo).toMatchObject({ playerId: spokesman!.id, targetId: player.id, type: MUTE });
});
