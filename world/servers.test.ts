import { expect, it, vi } from 'vitest';
import { EServerState } from '#framework/enums/servers';
import { CmdCode } from '#protocol/codes';
import { HOUR } from './Clock';
import { botsOf } from './kit/people';
import { serverList, servers } from './servers';
import { Client } from './testing/Client';
import { setUpPlayer } from './testing/setUpPlayer';

const game = setUpPlayer();
const NEXT = 129;

it('opens the next server on its opening day, with 30 bots', async () => {
  const { clock, world } = game;
  const entry = () => serverList(world, new URL('http://localhost/')).find(({ id }) => id === NEXT)!;
  const enter = async () => (await Client.login(world, 'b', { serverId: NEXT })).register();
  const { openTime, state } = entry();
  expect([openTime, state]).toEqual([clock.now() + 72 * HOUR, EServerState.WaitOpen]);
  await expect(enter()).rejects.toBeDefined();

  clock.leap(72 * HOUR);
  expect(entry()).toMatchObject({ state: EServerState.Good, warning: '' });
  const { player } = await enter();
  expect(botsOf(world.players.get(player!.playerId)!)).toHaveLength(30);
});

it('refuses players of a closed server, also those who only reconnect', async () => {
  const { client, player } = game;
  const session = { playerId: player.id, sessionId: player.visit!.id, clientVO: client.clientVO };
  const row = servers.find(({ id }) => id === player.record.serverId)!;
  const state = vi.spyOn(row, 'state', 'get');
  const requests = () =>
    Promise.all([
      client.refuses(CmdCode.PlayerReconnect, session),
      client.refuses(CmdCode.PlayerLogin, { clientVO: client.clientVO }),
    ]);
  state.mockReturnValue(EServerState.Close);
  expect(await requests()).toEqual([true, true]);
  state.mockRestore();
  expect(await requests()).toEqual([false, false]);
});

it('suggests another server to new players when the recommended one is full', () => {
  const suggested = () =>
    serverList(game.world, new URL('http://localhost/')).flatMap(({ commend, id }) => (commend ? id : []));
  expect(suggested()).toEqual([128]);
  const state = vi.spyOn(servers.find(({ id }) => id === 128)!, 'state', 'get').mockReturnValue(EServerState.Full);
  expect(suggested()).toEqual([127]);
  state.mockRestore();
});
