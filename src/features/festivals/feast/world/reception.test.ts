import { beforeEach, expect, it, vi } from 'vitest';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { CmdPayType } from '#protocol/net';
import type { ReqCode } from '#protocol/pairs';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import type { Request } from '#world/handlers';
import { DIAMONDS, grant, MONEY, ownedCount } from '#world/kit/goods';
import { guildsOnServer, addGuildMember as joinGuild, membersOf, removeGuildMember } from '#world/kit/guilds';
import { addPartner, talentsOf } from '#world/kit/partners';
import { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { simulatePayment } from '#world/testing/simulatePayment';
import { receptionEventRef } from '../tables';
import { feastStateOf, reception } from './receptionKit';

const game = setUpPlayer();
const [CAKE, DUCK, TICKET] = [212581, 212583, 212584];
const [CHOICE, TALK] = [2, 7];
/** Id of the boss who comes at noon. */
const NOON = 2;

const has = (id: number): number => ownedCount(game.player, id);
const ask = <C extends ReqCode>(code: C, body?: Omit<MessageBody<Request<C>>, 'activityId'>) =>
  game.client.send(code, { activityId: '', ...body } as unknown as MessageBody<Request<C>>);
const run = () => reception.runs(game.player)[0]!;

/** Mocks the random number so that the next search finds the guest with this id. */
function forceNextEvent(refId: number): void {
  const rows = run().rows(receptionEventRef);
  const before = rows.slice(
    0,
    rows.findIndex((row) => row.refId === refId),
  );
  const sum = (some: readonly { weight: number }[]) => some.reduce((all, { weight }) => all + weight, 0);
  vi.spyOn(Math, 'random').mockReturnValueOnce((sum(before) + 0.5) / sum(rows));
}

/** Each test starts at noon on the first day of the feast, with strong partners in the player's line-up. */
beforeEach(async () => {
  const { clock, player, world } = game;
  world.store.data.openTime -= 56 * DAY;
  player.record.level = 30;
  for (const partner of [101, 103, 104]) addPartner(player, partner);
  for (const talent of talentsOf(player)) Object.assign(talent, { onBattle: true, level: 100 });
  grant(player, [
    { id: DIAMONDS, count: 1000 },
    { id: MONEY, count: 1_000_000 },
  ]);
  await ask(CmdCode.ReceptionInfo);
  clock.leap(1000);
});

it('restores searches for guests over time or for a price', async () => {
  expect(await ask(CmdCode.ReceptionInfo)).toMatchObject({ searchCount: 10, searchRecTime: 0 });
  forceNextEvent(CHOICE);
  expect(await ask(CmdCode.ReceptionEventSearch)).toMatchObject({ eventRefId: CHOICE, searchCount: 9 });
  await expect(ask(CmdCode.ReceptionEventSearch)).rejects.toBeDefined();
  const money = has(MONEY);
  const { rewards } = await ask(CmdCode.ReceptionEventChoose, { choose: false, cancel: false });
  expect([money - has(MONEY), rewards.length > 0]).toEqual([5000, true]);
  await expect(ask(CmdCode.ReceptionEventChoose, { choose: false, cancel: false })).rejects.toBeDefined();
  game.clock.leap(30 * MINUTE);
  expect(await ask(CmdCode.ReceptionInfo)).toMatchObject({ searchCount: 10, searchRecTime: 0, eventRefId: 0 });
  const diamonds = has(DIAMONDS);
  for (const price of [10, 20, 30, 50, 50]) {
    const before = has(DIAMONDS);
    await ask(CmdCode.ReceptionBuySearchCount);
    expect(before - has(DIAMONDS)).toBe(price);
  }
  expect(diamonds - has(DIAMONDS)).toBe(160);
});

it('pays rewards for finding, joining and ending a negotiation', async () => {
  forceNextEvent(TALK);
  const { negotiave } = await ask(CmdCode.ReceptionEventSearch);
  const { id } = negotiave!;
  await expect(ask(CmdCode.ReceptionNegotiaveShare, { id })).rejects.toBeDefined();
  await expect(ask(CmdCode.ReceptionNegotiaveClose, { id })).rejects.toBeDefined();
  const [cakes, diamonds] = [has(CAKE), has(DIAMONDS)];
  for (let i = 1; i < 12; i++) expect((await ask(CmdCode.ReceptionNegotiaveBattle, { id })).lastRewards).toEqual([]);
  await expect(ask(CmdCode.ReceptionNegotiaveGetReward, { id })).rejects.toBeDefined();
  const last = await ask(CmdCode.ReceptionNegotiaveBattle, { id });
  expect(last).toMatchObject({ negotiave: { hp: 0, joinCount: 12, lastAttacker: { playerId: game.player.id } } });
  expect([has(CAKE) - cakes, last.lastRewards.length > 0]).toEqual([12, true]);
  // The first attempt to persuade the guest is free. The next ones cost 5, 10, and then 20 diamonds each.
  expect(diamonds - has(DIAMONDS)).toBe(5 + 10 + 9 * 20);
  await expect(ask(CmdCode.ReceptionNegotiaveBattle, { id })).rejects.toBeDefined();
  expect((await ask(CmdCode.ReceptionNegotiaveGetReward, { id })).rewards).not.toEqual([]);
  await expect(ask(CmdCode.ReceptionNegotiaveGetReward, { id })).rejects.toBeDefined();
  await ask(CmdCode.ReceptionNegotiaveClose, { id });
  expect((await ask(CmdCode.ReceptionNegotiaveList)).negotiaves).toEqual([]);
  expect((await ask(CmdCode.ReceptionNegotiaveCountReward, { refId: 1 })).rewards).not.toEqual([]);
  await expect(ask(CmdCode.ReceptionNegotiaveCountReward, { refId: 1 })).rejects.toBeDefined();
  await expect(ask(CmdCode.ReceptionNegotiaveCountReward, { refId: 3 })).rejects.toBeDefined();
});

it('limits how often a player can help the guild per day', async () => {
  const { clock, player } = game;
  const guild = guildsOnServer(player).find(({ members }) => Object.keys(members).length > 5)!;
  joinGuild(guild, player);
  clock.leap(DAY);
  await ask(CmdCode.ReceptionInfo);
  const { negotiaves } = await ask(CmdCode.ReceptionNegotiaveList);
  const members = membersOf(player.world, guild).map((member) => member.id);
  expect(negotiaves.length).toBeGreaterThan(0);
  expect(negotiaves.every((one) => members.includes(one.player!.playerId))).toBe(true);
  const open = feastStateOf(run()).talks.find((talk) => talk.guild === guild.id)!;
  Object.assign(open, { hp: open.hpMax, lastAttacker: 0, createTime: clock.now() });
  for (let left = 4; left >= 0; left--)
    expect(await ask(CmdCode.ReceptionNegotiaveBattle, { id: open.id })).toMatchObject({ lessAidCount: left });
  await expect(ask(CmdCode.ReceptionNegotiaveBattle, { id: open.id })).rejects.toBeDefined();
  expect(await ask(CmdCode.ReceptionBuyAidCount)).toMatchObject({ AidCount: 1, AidBuyCount: 1 });
  await ask(CmdCode.ReceptionNegotiaveBattle, { id: open.id });
  // Ended negotiations of other guild members are removed from the list.
  open.hp = 0;
  const after = await ask(CmdCode.ReceptionNegotiaveList);
  expect(after.negotiaves.map(({ id }) => Number(id))).not.toContain(open.id);
});

it('sends updates of a shared negotiation to a finder who has left the guild', async () => {
  const { client, player, world } = game;
  const [guild] = guildsOnServer(player);
  const [other, member] = await Client.enter(world, 'b');
  for (const one of [player, member]) joinGuild(guild!, one);
  forceNextEvent(TALK);
  const { id } = (await ask(CmdCode.ReceptionEventSearch)).negotiave!;
  await ask(CmdCode.ReceptionNegotiaveShare, { id });
  removeGuildMember(guild!, player);
  feastStateOf(run()).talks.find((talk) => talk.id === Number(id))!.hp = 1;
  const told = client.next(CmdCode.ReceptionNegotiaveShareBc);
  await other.send(CmdCode.ReceptionNegotiaveBattle, { activityId: '', id });
  expect((await told).negotiave).toMatchObject({ hp: 0, lastAttacker: { playerId: member.id } });
});

it("adds donated dishes to the common feast and to the player's score", async () => {
  grant(game.player, [{ id: DUCK, count: 31 }]);
  const { process } = feastStateOf(run());
  expect(await ask(CmdCode.ReceptionFeastDonate, { itemRefId: DUCK, count: 31 })).toMatchObject({ score: 3100 });
  await expect(ask(CmdCode.ReceptionFeastDonate, { itemRefId: DUCK, count: 1 })).rejects.toBeDefined();
  await expect(ask(CmdCode.ReceptionFeastDonate, { itemRefId: DIAMONDS, count: 1 })).rejects.toBeDefined();
  expect(await ask(CmdCode.ReceptionInfo)).toMatchObject({ feastCount: 1, feastProcess: process + 100 });
  simulatePayment(game.player, 13701, CmdPayType.receptionType, '202');
  expect((await ask(CmdCode.ReceptionInfo)).shopInfos).toMatchObject([{ refId: 202, count: 1 }]);
  expect(await ask(CmdCode.ReceptionFeastRank)).toMatchObject({ rank: 1, score: 3160 });
  expect((await ask(CmdCode.ReceptionFeastCountReward, { refId: 1 })).rewards).not.toEqual([]);
  await expect(ask(CmdCode.ReceptionRankReward)).rejects.toBeDefined();
  game.clock.leap(12 * DAY);
  expect((await ask(CmdCode.ReceptionRankReward)).rewards).not.toEqual([]);
  await expect(ask(CmdCode.ReceptionRankReward)).rejects.toBeDefined();
  await expect(ask(CmdCode.ReceptionEventSearch)).rejects.toBeDefined();
});

it('enforces a cooldown between boss fights', async () => {
  const { clock } = game;
  expect(await ask(CmdCode.ReceptionBossBattle, { refId: NOON })).toMatchObject({ vo: { score: 100, refId: NOON } });
  // Requesting another boss doesn't reset the cooldown.
  await ask(CmdCode.ReceptionBossInfo, { refId: 1 });
  await expect(ask(CmdCode.ReceptionBossBattle, { refId: NOON })).rejects.toBeDefined();
  await expect(ask(CmdCode.ReceptionBossBattle, { refId: 3 })).rejects.toBeDefined();
  const diamonds = has(DIAMONDS);
  await ask(CmdCode.ReceptionBossRefreshAtkCd, { refId: NOON });
  await ask(CmdCode.ReceptionBossBattle, { refId: NOON });
  await ask(CmdCode.ReceptionBossRefreshAtkCd, { refId: NOON });
  expect(diamonds - has(DIAMONDS)).toBe(5);
  clock.leap(3 * HOUR);
  await expect(ask(CmdCode.ReceptionBossBattle, { refId: NOON })).rejects.toBeDefined();
  const { email } = await game.client.send(CmdCode.EmailList, {});
  expect(email.filter(({ title }) => title === '迎宾宴谢礼')).toHaveLength(1);
});

it('pays the reward for defeating a boss only once', async () => {
  await ask(CmdCode.ReceptionBossInfo, { refId: NOON });
  Object.values(feastStateOf(run()).sittings)[0]!.hp = 2;
  const { lastRewards } = await ask(CmdCode.ReceptionBossBattle, { refId: NOON });
  expect(lastRewards).not.toEqual([]);
  game.clock.leap(40 * MINUTE);
  await expect(ask(CmdCode.ReceptionBossBattle, { refId: NOON })).rejects.toBeDefined();
});

it('mails boss rewards even if the server was off until the feast had closed', async () => {
  await ask(CmdCode.ReceptionBossBattle, { refId: NOON });
  game.clock.leap(14 * DAY);
  const { email } = await game.client.send(CmdCode.EmailList, {});
  expect(email.map(({ title }) => title)).toContain('迎宾宴谢礼');
});

it('requires a ticket for each plunder after the free ones', async () => {
  const { clock, player } = game;
  await ask(CmdCode.ReceptionBossBattle, { refId: NOON });
  clock.leap(40 * MINUTE);
  const { vo } = await ask(CmdCode.ReceptionBossInfo, { refId: NOON });
  const [sitting] = Object.values(feastStateOf(run()).sittings);
  const robber = vo!.scores.find(({ playerId }) => playerId !== player.id)!;
  const wrong = { uuid: 'x', type: 2, atkId: robber.playerId, defId: player.id, score: 5, srcUuid: '' };
  sitting!.logs.push(wrong);
  const loot = (targetId: number, uuid = '') => ask(CmdCode.ReceptionBossLootOthers, { refId: NOON, targetId, uuid });
  await expect(loot(player.id)).rejects.toBeDefined();
  await expect(loot(robber.playerId, 'y')).rejects.toBeDefined();
  const { log, lootCount } = await loot(robber.playerId, 'x');
  expect([lootCount, log]).toMatchObject([1, [{ srcUuid: 'x' }, { uuid: 'x', revenge: true }]]);
  await expect(loot(robber.playerId, 'x')).rejects.toBeDefined();
  await loot(robber.playerId);
  await expect(loot(robber.playerId)).rejects.toBeDefined();
  const diamonds = has(DIAMONDS);
  await ask(CmdCode.ReceptionBossLootBuyCount, { refId: NOON });
  expect(diamonds - has(DIAMONDS)).toBe(10);
  await expect(ask(CmdCode.ReceptionBossLootBuyCount, { refId: NOON })).rejects.toBeDefined();
  expect(has(TICKET)).toBe(1);
  await loot(robber.playerId);
  expect(has(TICKET)).toBe(0);
});

it('lets bots defeat most bosses, but not all, without the player', () => {
  const { clock } = game;
  const gone: boolean[] = [];
  for (let day = 0; day < 5; day++) {
    clock.leap(DAY);
    for (const { end, hp } of Object.values(feastStateOf(run()).sittings))
      if (end < clock.now() && end > clock.now() - DAY) gone.push(hp === 0);
  }
  const share = gone.filter(Boolean).length / gone.length;
  expect(gone.length).toBeGreaterThan(15);
  expect(share).toBeGreaterThan(0.5);
  expect(share).toBeLessThan(0.95);
});
