import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdMemberType } from '#protocol/net';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { BASE_CLOTHES } from '#world/kit/clothes';
import { addGuildMember, guildsOnServer, removeGuildMember, setMemberJob } from '#world/kit/guilds';
import { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();

const come = (client = game.client) =>
  client.send(CmdCode.GuildNoctivagantClothingBattle, { clothingRefId: [...BASE_CLOTHES] });
const street = async () => (await game.client.send(CmdCode.GuildNoctivagantInfo, {})).infos;
const herself = async () => (await street()).find(({ playerId }) => playerId === game.player.id)!;

it('adds bots to the patrol during the day, each at a different position', async () => {
  const [guild] = guildsOnServer(game.player);
  addGuildMember(guild!, game.player);
  const before = (await street()).filter(({ sort }) => sort > 0);
  expect(before.length).toBeGreaterThan(3);
  const { scoreInfo } = await come();
  game.clock.leap(11 * HOUR);
  const all = await street();
  const places = all.map(({ sort }) => sort);
  expect(all).toHaveLength(18);
  expect([new Set(places).size, Math.min(...places) > 0]).toEqual([18, true]);
  const own = await herself();
  expect([own.clothingRefId, own.maxScore]).toEqual([
    [...BASE_CLOTHES],
    scoreInfo.reduce((sum, { score }) => sum + Number(score), 0),
  ]);
});

it("notifies the guild's members when a player joins the patrol", async () => {
  const [guild] = guildsOnServer(game.player);
  const [other, friend] = await Client.enter(game.world, 'b');
  addGuildMember(guild!, game.player);
  addGuildMember(guild!, friend);
  // Request the patrol first: this adds all bots that are due, so that the next broadcast is about the new player.
  await street();
  const heard = game.client.next(CmdCode.GuildNoctivagantChangeBc);
  await come(other);
  expect((await heard).infos.map(({ playerId }) => playerId)).toContain(friend.id);
});

it("notifies the guild's members when bots have joined the patrol", async () => {
  const [guild] = guildsOnServer(game.player);
  addGuildMember(guild!, game.player);
  const before = (await street()).filter(({ sort }) => sort > 0).length;
  const heard = game.client.next(CmdCode.GuildNoctivagantChangeBc);
  // Several bots join during these hours.
  game.clock.leap(5 * HOUR);
  expect((await heard).infos.length).toBeGreaterThan(before);
});

it('gives the positions of members who left the guild to new participants', async () => {
  const [guild] = guildsOnServer(game.player);
  game.clock.leap(11 * HOUR);
  const players = await Promise.all(Array.from({ length: 14 }, (_, i) => Client.enter(game.world, `c${i}`)));
  for (const [client, player] of players) {
    addGuildMember(guild!, player);
    await come(client);
    removeGuildMember(guild!, player);
  }
  addGuildMember(guild!, game.player);
  await come();
  expect((await herself()).sort).toBeGreaterThan(0);
});

it('mails the rewards of the patrol when the day ends', async () => {
  const [guild] = guildsOnServer(game.player);
  addGuildMember(guild!, game.player);
  await come();
  game.clock.leap(DAY);
  expect((await herself()).sort).toBe(0);
  await come();
  removeGuildMember(guild!, game.player);
  game.clock.leap(3 * DAY);
  addGuildMember(guild!, game.player);
  expect((await herself()).sort).toBe(0);
  const { email } = await game.client.send(CmdCode.EmailList, {});
  const letters = email.filter(({ title }) => title === '灯街夜巡奖励');
  expect(letters.map(({ attachment }) => attachment)).toEqual(['1_100050_20,1_200307_1,1_100050_40,1_200316_2']);
});

it('lets guild officers remind an absent member at most twice', async () => {
  const guild = guildsOnServer(game.player)[0]!;
  addGuildMember(guild, game.player);
  const missing = (await street()).find(({ sort, playerId }) => sort === 0 && playerId !== game.player.id)!;
  const remind = () => game.client.send(CmdCode.GuildNoctivagantTips, { playerId: missing.playerId, guildId: 1 });
  await expect(remind()).rejects.toBeDefined();
  setMemberJob(guild, game.player, CmdMemberType.VICE_PRESIDENT);
  expect((await remind()).playerIds).toEqual([missing.playerId]);
  await remind();
  await expect(remind()).rejects.toBeDefined();
  game.clock.advance(2 * MINUTE);
  expect((await street()).find(({ playerId }) => playerId === missing.playerId)!.sort).toBeGreaterThan(0);
});
