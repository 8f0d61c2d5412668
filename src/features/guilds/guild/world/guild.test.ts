import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdApplyAction, CmdMemberType } from '#protocol/net';
import { HOUR, MINUTE } from '#world/Clock';
import {
  addGuildExp,
  addGuildMember,
  guildLevelOf,
  guildOf,
  guildsOnServer,
  memberCountOf,
  presidentOf,
  setMemberJob,
} from '#world/kit/guilds';
import { everyoneOnServer } from '#world/kit/people';
import { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const { PRESIDENT, VICE_PRESIDENT, ELITE, MEMBER } = CmdMemberType;
const NO_JOB = 9;
const [DIAMONDS, CONTRIBUTION] = [100002, 100050];
const game = setUpPlayer();

const found = (name = '春风会') =>
  game.client.send(CmdCode.GuildCreate, { badgeRefId: 1, name, declaration: '来吧', autoApply: false });

function enrich(): void {
  game.player.record.vipLevel = 1;
  game.player.record.items[DIAMONDS] = 2000;
}

/** Creates a guild for the player, and adds a second player as a member. */
async function foundWithMember() {
  enrich();
  await found();
  const [other, member] = await Client.enter(game.world, 'b');
  const guild = guildOf(game.player)!;
  addGuildMember(guild, member);
  return { guild, member, other };
}

it('starts a server with twelve guilds, one of them full', () => {
  const guilds = guildsOnServer(game.player);
  expect([guilds.length, guilds.reduce((sum, guild) => sum + memberCountOf(guild), 0)]).toEqual([12, 120]);
  expect(guilds.filter((guild) => memberCountOf(guild) === guildLevelOf(guild).memberLimit)).toHaveLength(1);
  expect(guilds.filter(({ autoApply }) => !autoApply)).toHaveLength(3);
  const free = everyoneOnServer(game.world, 128).filter((one) => !guildOf(one));
  expect(free).toHaveLength(31);
});

it('creates a guild only with a valid, unused name, and charges for it', async () => {
  await expect(found()).rejects.toBeDefined();
  enrich();
  for (const name of ['花信商会', '<b>会</b>', '春 风会', '春', '这个名字实在太长']) {
    await expect(found(name), name).rejects.toBeDefined();
  }
  const { guildInfo, type } = await found();
  expect([guildInfo!.baseInfo!.name, type, game.player.record.items[DIAMONDS]]).toEqual(['春风会', PRESIDENT, 1500]);
  await expect(found('秋水会')).rejects.toBeDefined();
});

it('lists the guild with exactly the searched name first', async () => {
  enrich();
  await found('花信');
  const { guildInfos } = await game.client.send(CmdCode.GuildInfoList, { searchKey: '花信' });
  expect(guildInfos.map(({ name }) => name)).toEqual(['花信', '花信商会']);
});

it('admits applicants after a delay, but not within an hour of leaving the guild', async () => {
  const strict = guildsOnServer(game.player).find(({ autoApply }) => !autoApply)!;
  const apply = (guildId: number) => game.client.send(CmdCode.GuildApply, { guildId });
  expect(await apply(strict.id)).toMatchObject({ applying: true });
  expect(guildOf(game.player)).toBeUndefined();
  game.clock.advance(3 * MINUTE);
  expect(guildOf(game.player)).toBe(strict);
  game.player.record.items[CONTRIBUTION] = 101;
  await game.client.send(CmdCode.GuildExit, {});
  expect([guildOf(game.player), game.player.record.items[CONTRIBUTION]]).toEqual([undefined, 81]);
  await expect(apply(strict.id)).rejects.toBeDefined();
  game.clock.advance(HOUR);
  await apply(strict.id);
});

it('lets bots apply to the guild after a recruitment message', async () => {
  enrich();
  await found();
  await game.client.send(CmdCode.GuildRecruit, {});
  game.clock.advance(10 * MINUTE);
  const { players } = await game.client.send(CmdCode.GuildApplyList, {});
  expect(players).toHaveLength(3);
  await game.client.send(CmdCode.GuildProcessApply, { type: CmdApplyAction.ALLOW_ALL });
  expect(memberCountOf(guildOf(game.player)!)).toBe(4);
});

it("notifies all members when the president's exit dissolves the guild", async () => {
  const { guild: first, member: friend, other } = await foundWithMember();
  await game.client.send(CmdCode.GuildKickMember, { targetPlayerId: friend.id });
  await expect(
    other.send(CmdCode.GuildApply, { guildId: first.id }),
    "an expelled player can't apply again at once",
  ).rejects.toBeDefined();
  addGuildMember(first, friend);
  const heard = other.next(CmdCode.GuildExitBc);
  await game.client.send(CmdCode.GuildExit, {});
  expect([(await heard).playerId, guildOf(friend)]).toEqual([friend.id, undefined]);
  const { email } = await other.send(CmdCode.EmailList, {});
  expect(email.map(({ title }) => title)).toContain('商会解散了');
  // Ids of dissolved guilds aren't reused: links in the chat still contain them.
  const { guildInfo } = await found('秋水会');
  expect(Number(guildInfo!.baseInfo!.guildId)).toBeGreaterThan(first.id);
});

it('keeps a new president from dissolving the guild for two minutes', async () => {
  const { guild, member: deputy, other } = await foundWithMember();
  setMemberJob(guild, deputy, VICE_PRESIDENT);
  await game.client.send(CmdCode.GuildNominate, { targetId: deputy.id, type: PRESIDENT });
  await expect(other.send(CmdCode.GuildExit, {})).rejects.toBeDefined();
  expect(guildOf(game.player)).toBe(guild);
  game.clock.advance(2 * MINUTE);
  await other.send(CmdCode.GuildExit, {});
  expect(guildOf(game.player)).toBeUndefined();
});

it('lets vice presidents manage the guild, but not elite and plain members', async () => {
  const guild = guildsOnServer(game.player)[0]!;
  addGuildMember(guild, game.player);
  const president = presidentOf(game.world, guild);
  const plain = Object.keys(guild.members).filter((id) => guild.members[Number(id)]!.job === MEMBER);
  addGuildExp(game.world, guild, 100_000);
  const isDone = (asked: Promise<unknown>) =>
    asked.then(
      () => true,
      () => false,
    );
  const { client } = game;
  const allowed: string[] = [];
  for (const own of [VICE_PRESIDENT, ELITE, MEMBER]) {
    setMemberJob(guild, game.player, own);
    if (await isDone(client.send(CmdCode.GuildChangeBaseInfo, { type: 4, param: '好' }))) allowed.push(`${own} writes`);
    if (await isDone(client.send(CmdCode.GuildApplyList, {}))) allowed.push(`${own} sees who applied`);
    for (const other of [PRESIDENT, VICE_PRESIDENT, ELITE, MEMBER]) {
      const targetId = other === PRESIDENT ? president.id : Number(plain.shift());
      for (const type of [PRESIDENT, VICE_PRESIDENT, ELITE, MEMBER, NO_JOB]) {
        setMemberJob(guild, game.world.players.get(targetId)!, other);
        if (await isDone(client.send(CmdCode.GuildNominate, { targetId, type })))
          allowed.push(`${own}: ${other} to ${type}`);
      }
      setMemberJob(guild, game.world.players.get(targetId)!, other);
      if (await isDone(client.send(CmdCode.GuildKickMember, { targetPlayerId: targetId })))
        allowed.push(`${own} expels ${other}`);
    }
  }
  expect(allowed).toEqual(['2 writes', '2 sees who applied', '2: 3 to 4', '2 expels 3', '2: 4 to 3', '2 expels 4']);
});
