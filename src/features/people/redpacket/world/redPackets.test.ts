import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { DAY, HOUR } from '#world/Clock';
import { DIAMONDS, grant, ownedCount } from '#world/kit/goods';
import type { Player } from '#world/Player';
import { Client } from '#world/testing/Client';
import { startAtLevel } from '#world/testing/past';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const [FOR_ALL, FOR_GUILD] = [212512, 212513];
const game = setUpPlayer();

async function newcomer(name: string): Promise<{ client: Client; player: Player }> {
  const [client, player] = await Client.enter(game.world, name);
  startAtLevel(player, 30);
  return { client, player };
}

async function receive(player: Player, client: Client, kind: number): Promise<string> {
  const news = client.next(CmdCode.RedPacketNewBc);
  grant(player, [{ id: kind, count: 1 }]);
  return (await news).baseInfo!.uniqueId;
}

it('splits a red packet of 60 diamonds between six players', async () => {
  const { client, player } = game;
  startAtLevel(player, 30);
  const uniqueId = await receive(player, client, FOR_ALL);
  const others = [];
  for (const name of ['b', 'c', 'd', 'e', 'f', 'g']) others.push(await newcomer(name));
  const [second, ...rest] = others;
  const take = (one: Client) => one.send(CmdCode.RedPacketTakeReward, { uniqueId, playerId: player.id });
  await expect(second!.client.send(CmdCode.RedPacketSend, { uniqueId })).rejects.toBeDefined();
  await expect(take(second!.client)).rejects.toBeDefined();

  const news = second!.client.next(CmdCode.RedPacketSendBc);
  await client.send(CmdCode.RedPacketSend, { uniqueId });
  await expect(client.send(CmdCode.RedPacketSend, { uniqueId })).rejects.toBeDefined();
  expect((await news).info).toMatchObject({ baseInfo: { uniqueId }, playerInfo: { playerId: player.id } });

  const before = ownedCount(second!.player, DIAMONDS);
  const { takeInfo } = await take(second!.client);
  expect(ownedCount(second!.player, DIAMONDS) - before).toBe(takeInfo[0]!.rewardCount);
  await expect(take(second!.client)).rejects.toMatchObject({ result: 5402 });
  for (const one of rest.slice(0, 4)) await take(one.client);
  const { takeInfo: all } = await take(client);
  expect([all.length, all.reduce((sum, { rewardCount }) => sum + rewardCount, 0)]).toEqual([6, 60]);
  await expect(take(rest.at(-1)!.client)).rejects.toMatchObject({ result: 5402 });
});

it('refuses to send a guild packet if the player has no guild', async () => {
  const { client, player } = game;
  startAtLevel(player, 30);
  const uniqueId = await receive(player, client, FOR_GUILD);
  await expect(client.send(CmdCode.RedPacketSend, { uniqueId })).rejects.toBeDefined();
  expect((await client.send(CmdCode.RedPacketPersonalList, {})).info).toHaveLength(1);
});

it('limits players to eight red packets a day', async () => {
  const { client, player, clock } = game;
  startAtLevel(player, 30);
  const waiting = async () => (await client.send(CmdCode.RedPacketList, {})).info;
  clock.advance(2 * DAY + HOUR);
  const packets = await waiting();
  expect(packets).toHaveLength(4);
  const take = (uniqueId: string) => client.send(CmdCode.RedPacketTakeReward, { uniqueId, playerId: 0 });
  const { takeInfo } = await take(packets[0]!.baseInfo!.uniqueId);
  expect(takeInfo).toHaveLength(9);
  expect(await waiting()).toHaveLength(3);

  const own: string[] = [];
  for (let i = 0; i < 8; i++) own.push(await receive(player, client, FOR_ALL));
  for (const uniqueId of own) await client.send(CmdCode.RedPacketSend, { uniqueId });
  for (const uniqueId of own.slice(0, 7)) await take(uniqueId);
  await expect(take(own[7]!)).rejects.toBeDefined();
  clock.advance(DAY / 2 + HOUR);
  expect((await client.send(CmdCode.RedPacketPlayerInfo, {})).canReceivedRedPacket).toBe(0);
  await take(own[7]!);
});
