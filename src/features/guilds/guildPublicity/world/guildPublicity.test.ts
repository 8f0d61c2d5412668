import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, CmdPlayerGuildPublicityType } from '#protocol/net';
import { DAY, MINUTE } from '#world/Clock';
import { chatLinesOf } from '#world/kit/chat';
import { addGuildMember, guildOf, guildsOnServer, membersOf, removeGuildMember } from '#world/kit/guilds';
import { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const {
  GuildPublicityType_None: none,
  GuildPublicityType_Single: single,
  GuildPublicityType_Coop: coop,
} = CmdPlayerGuildPublicityType;
const CONTRIBUTION = 100050;
const game = setUpPlayer();

const send = (client = game.client) => ({
  info: () => client.send(CmdCode.GuildPublicityInfo, {}),
  hall: async () => (await client.send(CmdCode.GuildPublicityHallInfo, {})).infos.map(({ player }) => player!.playerId),
  choose: (type: CmdPlayerGuildPublicityType) => client.send(CmdCode.GuildPublicityTypeChoose, { type }),
  pair: (targetId: number) => client.send(CmdCode.GuildPublicityCoChoose, { targetId }),
  go: (isOneKey = false) => client.send(CmdCode.GuildPublicityStart, { isOneKey }),
});

it('pairs the player with a guild member who is looking for a partner', async () => {
  addGuildMember(guildsOnServer(game.player)[0]!, game.player);
  const her = send();
  await expect(her.go()).rejects.toBeDefined();
  const [waiting, other] = await her.hall();
  const guild = guildOf(game.player)!;
  const resting = membersOf(game.world, guild).find(
    ({ id, isNeighbour }) => isNeighbour && id !== waiting && id !== other,
  );
  await expect(her.pair(resting!.id)).rejects.toMatchObject({ text: '对方已经不等了' });
  const { playerInfo } = await her.pair(waiting!);
  expect([playerInfo!.type, playerInfo!.coopPlayer!.playerId]).toEqual([coop, waiting]);
  expect(await her.hall()).not.toContain(waiting);
  await expect(her.choose(single)).rejects.toMatchObject({ text: '你已经在宣传了' });
  const { reward, guildInfo } = await her.go();
  expect([Number(guildInfo!.progress) > 0, reward.length > 0]).toEqual([true, true]);
  expect(game.player.record.items[CONTRIBUTION]).toBeGreaterThanOrEqual(40);
  // The partner and the number of used free trips are reset on the next day.
  game.world.clock.leap(DAY);
  expect((await her.info()).playerInfo).toMatchObject({ freeUseCount: 0, coopPlayer: null });
});

it('pairs the player with the guild member who accepts the invitation', async () => {
  const guild = guildsOnServer(game.player)[0]!;
  const [other, reader] = await Client.enter(game.world, 'b');
  for (const one of [game.player, reader]) addGuildMember(guild, one);
  await send().choose(coop);
  const { coopPlayerId } = JSON.parse(chatLinesOf(reader, ChatChannel.Guild).at(-1)!.data!);
  expect(coopPlayerId).toBe(game.player.id);
  await send(other).pair(coopPlayerId);
  expect((await send().info()).playerInfo!.coopPlayer!.playerId).toBe(reader.id);
  const heard = game.client.next(CmdCode.PlayerGuildPublicityInfoBc);
  removeGuildMember(guild, reader);
  expect((await heard).playerInfo).toMatchObject({ type: none, coopPlayer: null });
  await send().choose(single);
  game.world.clock.leap(DAY);
  await send().choose(coop);
  game.clock.advance(2 * MINUTE);
  expect((await send().info()).playerInfo!.coopPlayer!.playerId).toBeGreaterThan(0);
});

it('makes only the free publicity trips when the player starts all at once', async () => {
  addGuildMember(guildsOnServer(game.player)[0]!, game.player);
  const her = send();
  await her.choose(single);
  const { record } = game.player;
  Object.assign(record.items, { 100078: 1, 100002: 25 });
  const { playerInfo, guildInfo } = await her.go(true);
  expect([playerInfo!.freeUseCount, Number(guildInfo!.progress)]).toEqual([2, 2]);
  expect([record.items[100078], record.items[100002]]).toEqual([1, 25]);
  expect(Number((await her.go(true)).guildInfo!.progress)).toBe(3);
  expect([record.items[100078] ?? 0, record.items[100002]]).toEqual([0, 5]);
  await expect(her.go()).rejects.toBeDefined();
});
