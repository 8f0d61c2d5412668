import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, ChatType } from '#protocol/net';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { blockPlayer } from '#world/kit/friends';
import { botsOf } from '#world/kit/people';
import { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const EGG = { deed: 3, option: 11 };

const game = setUpPlayer();

it('lets a player throw three eggs a day at other players', async () => {
  const { client, world, player } = game;
  const [other, { id: target }] = await Client.enter(world, 'b');
  const throwAt = (targetId: number, prankOptId = EGG.option) =>
    client.send(CmdCode.PrankOther, { targetId, prankOptId });
  const seen = other.next(CmdCode.PlayerPrankBc);
  expect((await throwAt(target)).prank!.counts).toMatchObject([{ refId: EGG.deed, dailyCount: 1 }]);
  expect((await seen).prank).toMatchObject({ targetId: target, prankOptId: EGG.option, loginShow: false });
  for (const attempt of [throwAt(player.id), throwAt(target, 99), throwAt(1)]) {
    await expect(attempt).rejects.toBeDefined();
  }
  for (let i = 0; i < 2; i++) await throwAt(target);
  await expect(throwAt(target)).rejects.toBeDefined();
  const { history } = await other.send(CmdCode.PrankQuery, { type: 2 });
  expect(history.map(({ refId, baseInfo }) => [refId, baseInfo!.playerId])).toEqual(Array(3).fill([3, player.id]));
  game.clock.advance(DAY);
  expect((await throwAt(target)).prank!.counts).toMatchObject([{ dailyCount: 1 }]);
});

it("adds a prank to the target's messages only until it ends", async () => {
  const { client, clock, player, world } = game;
  const [other] = await Client.enter(world, 'b');
  await client.send(CmdCode.SendChat, { channel: ChatChannel.World, type: ChatType.NormalMsg, msg: '早上好' });
  await other.send(CmdCode.PrankOther, { targetId: player.id, prankOptId: EGG.option });
  const shown = async () => {
    const { chats } = await other.send(CmdCode.GetChat, { channel: ChatChannel.World });
    return chats.find(({ sender }) => sender?.playerId === player.id)!.sender!.prankOptId;
  };
  expect(await shown()).toBe(EGG.option);
  clock.advance(HOUR);
  expect(await shown()).toBe(0);
});

it('lets one bot play a prank on the player every day, except on the first day', async () => {
  const { world, player } = game;
  const pranks = async (client: Client) =>
    (await client.send(CmdCode.PrankQuery, { type: 2 })).history.filter(({ refId }) => refId > 0);
  game.clock.advance(DAY - MINUTE);
  expect(await pranks(game.client)).toEqual([]);
  game.client.socket.close();
  await game.client.closed;
  game.clock.advance(2 * DAY);
  const login = () => Client.login(world, 'a', { isNew: false });
  const back = await login();
  expect(back.player!.prank).toMatchObject({ targetId: player.id, loginShow: true });
  const jokers = (await pranks(back)).map(({ baseInfo }) => baseInfo!.playerId);
  expect(jokers).toHaveLength(2);
  expect(botsOf(player).map(({ id }) => id)).toEqual(expect.arrayContaining(jokers));
  const client = await login();
  expect(client.player!.prank!.loginShow).toBe(false);
  for (const one of botsOf(player)) blockPlayer(player, one);
  game.clock.advance(2 * DAY);
  expect(await pranks(client)).toHaveLength(2);
});

it('shows a prank after a reconnect if the player was offline during the prank', async () => {
  const { client, player, world } = game;
  const [other] = await Client.enter(world, 'b');
  player.connection!.leave();
  await other.send(CmdCode.PrankOther, { targetId: player.id, prankOptId: EGG.option });
  const heard = client.next(CmdCode.PlayerPrankBc);
  const session = { playerId: player.id, sessionId: player.visit!.id, clientVO: client.clientVO };
  await client.send(CmdCode.PlayerReconnect, session);
  expect((await heard).prank).toMatchObject({ targetId: player.id, prankOptId: EGG.option });
});
