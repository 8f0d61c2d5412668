import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdMemberType, CmdRankType } from '#protocol/net';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import {
  addGuildMember,
  type Guild,
  guildDailyCounts,
  guildOf,
  guildsOnServer,
  memberCountOf,
  membersOf,
  removeGuildMember,
  setMemberJob,
} from '#world/kit/guilds';
import { addPartner as befriend, partnerAttributesOf, recalculatePower, talentOf } from '#world/kit/partners';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { eGuildLog } from '../GuildRules';

const [DIAMONDS, CONTRIBUTION, CHALLENGES] = [100002, 100050, 100051];
const PARTNER = 101;
const game = setUpPlayer();

/** Adds the player to a guild of level 3 with 10 to 13 members. */
function joinGuild(): Guild {
  const { player, world } = game;
  const guild = guildsOnServer(player).find((one) => memberCountOf(one) >= 10 && memberCountOf(one) < 14)!;
  guild.exp = 4000;
  addGuildMember(guild, player);
  Object.assign(player.record.items, { [DIAMONDS]: 1000, [CONTRIBUTION]: 0, [CHALLENGES]: 50 });
  expect(guildDailyCounts(world, guild).exp).toBe(0);
  return guild;
}

/** Gives the player a partner who is strong enough for boss battles. */
function bringPartner(): number {
  befriend(game.player, PARTNER);
  Object.assign(talentOf(game.player, PARTNER)!, { onBattle: true, level: 300 });
  recalculatePower(game.player);
  return PARTNER;
}

const build = (refId: number) => game.client.send(CmdCode.GuildConstruct, { refId });

it('limits how often a member can construct for the guild each day', async () => {
  const guild = joinGuild();
  guild.skills[1] = 7;
  await build(1);
  await expect(build(1), 'the cooldown is still running').rejects.toBeDefined();
  game.clock.advance(HOUR);
  for (const way of [1, 2, 3]) await build(way);
  await expect(build(3)).rejects.toBeDefined();
  const { items } = game.player.record;
  expect([items[CONTRIBUTION], items[DIAMONDS]]).toEqual([456, 920]);
  expect(guildDailyCounts(game.world, guild).exp).toBeGreaterThanOrEqual(130);

  const open = (refId: number) => game.client.send(CmdCode.GuildConstructBoxReward, { refId });
  expect((await open(1)).reward).not.toEqual([]);
  await expect(open(1)).rejects.toBeDefined();
  await expect(open(5)).rejects.toBeDefined();
});

it('applies technology bonuses to partners only while the player is in the guild', async () => {
  // Reset all technologies of the guild to level 0.
  for (const refId of Object.keys(joinGuild().skills)) delete guildOf(game.player)!.skills[Number(refId)];
  const talentRefId = bringPartner();
  const strength = () => [...partnerAttributesOf(game.player, talentRefId).values()].reduce((a, b) => a + b, 0);
  game.player.record.items[CONTRIBUTION] = 10_000;
  const before = strength();
  for (const refId of [10, 11, 12, 13]) {
    for (let i = 0; i < 2; i++) await game.client.send(CmdCode.GuildSkillLevelUp, { refId });
  }
  expect(strength()).toBeGreaterThan(before);
  await game.client.send(CmdCode.GuildExit, {});
  expect(strength()).toBe(before);
});

it('lets a member claim the reward for a defeated guild boss only once', async () => {
  const guild = joinGuild();
  const attack = (isFast: boolean) => game.client.send(CmdCode.GuildBossBattle, { isFast });
  const list = () => game.client.send(CmdCode.GuildBossList, {});
  const claim = () => game.client.send(CmdCode.GuildBossKillReward, { refId: 1 });
  expect((await list()).bossInfo).toMatchObject({ refId: 1, addRate: 10_000 * (memberCountOf(guild) - 1) });
  await expect(attack(true), 'skipping a battle requires an earlier one').rejects.toBeDefined();
  bringPartner();
  const { damage, battleResult } = await attack(false);
  expect(battleResult!.reportInfo.length).toBeGreaterThan(0);
  expect(Number((await list()).bossInfo!.totalDamage)).toBe(Number(damage));
  const ranks = await game.client.send(CmdCode.RankInfo, { type: CmdRankType.guildBossDamage });
  expect([ranks.rankInfos.length, ranks.myRank!.myRank]).toEqual([memberCountOf(guild), 1]);
  await expect(claim()).rejects.toBeDefined();

  while ((await list()).bossInfo!.refId === 1) await attack(true);
  expect((await claim()).reward).not.toEqual([]);
  await expect(claim()).rejects.toBeDefined();
});

/** Attacks until the first boss is defeated. */
async function defeatFirstBoss(): Promise<void> {
  bringPartner();
  const attack = (isFast: boolean) => game.client.send(CmdCode.GuildBossBattle, { isFast });
  await attack(false);
  while ((await game.client.send(CmdCode.GuildBossList, {})).bossInfo!.refId === 1) await attack(true);
}

const stageLetters = async (called = '商会擂台') =>
  (await game.client.send(CmdCode.EmailList, {})).email.filter(({ title }) => title === called);

it('mails unclaimed boss rewards on Monday', async () => {
  joinGuild();
  await defeatFirstBoss();
  expect(await stageLetters()).toEqual([]);
  game.clock.leap(7 * DAY);
  await expect(game.client.send(CmdCode.GuildBossKillReward, { refId: 1 })).rejects.toBeDefined();
  expect(await stageLetters()).toHaveLength(1);
});

it('mails unclaimed boss rewards only once to an expelled player', async () => {
  const guild = joinGuild();
  await defeatFirstBoss();
  for (let i = 0; i < 2; i++) {
    removeGuildMember(guild, game.player, eGuildLog.expelled);
    expect(await stageLetters()).toHaveLength(1);
    addGuildMember(guild, game.player);
  }
  await expect(game.client.send(CmdCode.GuildBossKillReward, { refId: 1 })).rejects.toBeDefined();
  // The guild's boss data isn't reset while the guild has no real players. When the player returns two weeks later, the
  // old rewards must not be mailed again.
  removeGuildMember(guild, game.player);
  game.clock.leap(14 * DAY);
  addGuildMember(guildsOnServer(game.player)[0]!, game.player);
  await game.client.send(CmdCode.GuildBossList, {});
  removeGuildMember(guildOf(game.player)!, game.player);
  addGuildMember(guild, game.player);
  await game.client.send(CmdCode.GuildBossList, {});
  expect([...(await stageLetters()), ...(await stageLetters('商会擂台榜'))]).toHaveLength(1);
});

it('lets bots fight the boss after a reminder even if the last player has left the guild', async () => {
  const guild = joinGuild();
  setMemberJob(guild, game.player, CmdMemberType.VICE_PRESIDENT);
  await game.client.send(CmdCode.GuildBossTips, { playerId: 0 });
  removeGuildMember(guild, game.player);
  game.clock.advance(20 * MINUTE);
  addGuildMember(guild, game.player);
  expect(Number((await game.client.send(CmdCode.GuildBossList, {})).bossInfo!.totalDamage)).toBeGreaterThan(0);
});

it('lets only officers remind members to construct', async () => {
  const guild = joinGuild();
  const remind = () => game.client.send(CmdCode.GuildConstructTips, { playerId: 0, guildId: BigInt(guild.id) });
  await expect(remind()).rejects.toBeDefined();
  setMemberJob(guild, game.player, CmdMemberType.VICE_PRESIDENT);
  const { history } = await remind();
  expect(history.filter(({ constructTips }) => constructTips === 1)).toHaveLength(memberCountOf(guild) - 1);
  game.clock.advance(20 * MINUTE);
  expect(guildDailyCounts(game.world, guild).builders).toHaveLength(memberCountOf(guild) - 1);
});

it.each([
  ['the player has never attacked', 0],
  ['the player does high damage', 100_000],
])('keeps bots from defeating the last guild boss before Sunday if %s', (_, best) => {
  const guild = joinGuild();
  game.player.record.features.guildTrial = { week: 0, claimed: [], best };
  const monday = (7 - ((game.world.clock.dayOf() + 3) % 7)) * DAY;
  game.clock.leap(monday);
  const seen = new Set<number>();
  for (let day = 0; day < 6; day++) {
    game.clock.leap(DAY);
    const { dead } = guild.features['guild trial'] as { dead: number[] };
    for (const id of dead) seen.add(id);
  }
  expect(membersOf(game.world, guild).filter((one) => guild.members[one.id]!.contribution > 0)).toHaveLength(
    memberCountOf(guild) - 1,
  );
  expect([3, 4]).toContain(seen.size);
});
