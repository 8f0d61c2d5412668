import { once } from 'node:events';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createConnection } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { eNOTICE_TYPE } from '#framework/enums/notices';
import { CmdCode } from '#protocol/codes';
import { FrameCodec, FrameKind } from '#protocol/FrameCodec';
import { ChatChannel, ChatType } from '#protocol/net';
import { Clock, DAY, HOUR, MINUTE, SECOND } from './Clock';
import { REFUSAL_CODE } from './handlers';
import { channelSettings } from './http/configuration';
import { noticesOf, publishNotice } from './http/notices';
import { loadSigningKey } from './keys';
import { DIAMONDS, grant, MONEY, ownedCount, tryDeduct } from './kit/goods';
import { FolderInUseError } from './lockFolder';
import type { WorldData } from './Store';
import { Client, post, signIn } from './testing/Client';
import { startWorld, type World } from './world';

const START = Date.UTC(2026, 5, 1, 4);
let dataDir: string;
let world: World;
let clock: Clock;

const open = () => startWorld({ port: 0, dataDir, clock, sandboxKey: 'key' });

beforeEach(async () => {
  dataDir = mkdtempSync(join(tmpdir(), 'world-'));
  clock = new Clock(() => START);
  world = await open();
});

afterEach(async () => {
  await world.close();
  rmSync(dataDir, { recursive: true });
});

describe('accounts', () => {
  it('accepts only the right password and saves no plain-text passwords', async () => {
    const account = { userName: '沈知意', password: 'petals', userType: 1 };
    expect(await post(world, 'bridge/user/register.do', account)).toEqual({
      code: 0,
      userName: '沈知意',
      openId: '沈知意',
    });
    // Registering the same account again must succeed: the client repeats the request if it got no response.
    expect(await post(world, 'bridge/user/register.do', account)).toMatchObject({ code: 0 });
    for (const service of ['register', 'login']) {
      const thief = { ...account, password: 'leaves' };
      expect(await post(world, `bridge/user/${service}.do`, thief)).toMatchObject({ code: -100 });
    }
    for (const service of ['register', 'login']) {
      const stranger = { ...account, userName: '__proto__' };
      expect(await post(world, `bridge/user/${service}.do`, stranger)).toMatchObject({ code: -100 });
    }
    expect(await post(world, 'bridge/user/login.do', account)).toMatchObject({ code: 0, token: expect.any(String) });
    await world.close();
    expect(readFileSync(join(dataDir, 'world.json'), 'utf8')).not.toContain('petals');
  });

  it('refuses new accounts and roles while registration is closed', async () => {
    await Client.enter(world, 'old');
    await signIn(world, 'idle');
    const setting = channelSettings.openRegister;
    channelSettings.openRegister = '0';
    try {
      const stranger = { userName: 'new', password: 'petals', userType: 1 };
      const refusal = { code: -100, desc: '暂不接受新用户' };
      expect(await post(world, 'bridge/user/register.do', stranger)).toEqual(refusal);
      for (const [name, serverId] of [
        ['idle', 128],
        ['old', 127],
      ] as const) {
        const client = await Client.login(world, name, { serverId });
        await expect(client.register()).rejects.toMatchObject({ text: '暂不接受新角色' });
      }
      expect((await Client.login(world, 'old', { isNew: false })).player).toBeTruthy();
    } finally {
      channelSettings.openRegister = setting;
    }
  });

  it('accepts a login token only for its own account, and only until it expires', async () => {
    const { token, ...mine } = await signIn(world, 'a');
    const check = (fields: object) =>
      post(world, 'login/check.do', { ...mine, token: encodeURIComponent(token), ...fields });
    expect(await check({})).toMatchObject({ resultCode: 1, openId: 'a', serverSign: expect.any(String) });
    expect(await check({ openId: 'b' })).toMatchObject({ resultCode: 0, resultMsg: expect.any(String) });
    expect(await check({ token: '' })).toMatchObject({ resultCode: 0, resultMsg: expect.any(String) });
    clock.leap(30 * 86_400_000);
    expect(await check({})).toEqual({ resultCode: 0, other: '206' });
  });

  it("lets players log in, chat and sign in for the day after the machine's clock was set back", async () => {
    const message = { channel: ChatChannel.World, type: ChatType.NormalMsg, msg: '大家好' };
    const [client] = await Client.enter(world, 'a');
    await client.send(CmdCode.SendChat, message);
    clock.leap(-2 * DAY);
    const again = await Client.login(world, 'a', { isNew: false });
    await again.send(CmdCode.SendChat, message);
    expect((await again.send(CmdCode.MonthSignIn, { type: 1 })).reward).not.toEqual([]);
  });
});

it("rejects a forged user type that would open another player's account", async () => {
  await Client.enter(world, 'mei_lin');
  await signIn(world, 'lin');
  const lin = { userName: 'lin', password: 'petals', userType: '1_mei' };
  await expect(post(world, 'bridge/user/login.do', lin)).resolves.toBeUndefined();
  await expect(post(world, 'bridge/player/list.do', { openId: 'lin', userType: '1_mei' })).resolves.toBeUndefined();
});

it.each([
  ['GET // HTTP/1.1', 'localhost'],
  ['POST //x/flume HTTP/1.1', 'localhost'],
  ['POST /x\\..\\pay/sandbox.do HTTP/1.1', 'localhost'],
  ['POST /flume HTTP/1.1', 'a:b:c'],
  ['GET / HTTP/1.1', 'a b'],
])('rejects the malformed request "%s" to the host "%s" with status 400', async (line, name) => {
  const { hostname, port } = new URL(world.url);
  const socket = createConnection(Number(port), hostname);
  socket.end(`${line}\r\nHost: ${name}\r\nContent-Length: 0\r\n\r\n`);
  const [reply] = await once(socket, 'data');
  expect(String(reply)).toMatch(/^HTTP\/1.1 400/);
  await Client.login(world, 'a');
});

it('listens only on this machine if HOST is empty', async () => {
  const other = await startWorld({ port: 0, host: '' });
  expect(other.url).toContain('127.0.0.1');
  await other.close();
});

it.each(['GET', 'HEAD'])('answers health checks that use %s', async (method) => {
  const { ok } = await fetch(`${world.url}service/kefu.html`, { method, headers: { connection: 'close' } });
  expect(ok).toBe(true);
});

it('logs no error when a client disconnects while sending a request', async () => {
  const told = vi.spyOn(console, 'error').mockImplementation(() => {});
  const served = vi.spyOn(world, 'handleHttp');
  const line = createConnection(Number(new URL(world.url).port), '127.0.0.1');
  line.write('POST /flume HTTP/1.1\r\nHost: localhost\r\nContent-Length: 100\r\n\r\n[');
  await vi.waitFor(() => expect(served).toHaveBeenCalled());
  line.destroy();
  await served.mock.results[0]!.value;
  expect(told).not.toHaveBeenCalled();
  told.mockRestore();
});

describe('the data folder', () => {
  it('continues from the last known time while the machine shows an impossible date', async () => {
    world.later(2 * DAY);
    await world.close();
    clock = new Clock(() => 0);
    world = await open();
    expect([world.store.data.openTime, clock.now()]).toEqual([START, START + 2 * DAY]);
  });

  it("corrects the server's opening time if the machine's clock was ahead at the first start", async () => {
    clock.leap(2 * DAY);
    clock.leap(-30 * DAY);
    await Client.enter(world, 'a');
    expect(world.store.data.openTime).toBe(clock.now());
  });

  it('locks the data folder until the server closes or crashes', async () => {
    await expect(open()).rejects.toBeInstanceOf(FolderInUseError);
    // Lock files of crashed servers: the first process id is unused, the second now belongs to another process.
    for (const left of ['999999999', `${process.ppid} 1`]) {
      await world.close();
      writeFileSync(join(dataDir, 'world.lock'), left);
      world = await open();
    }
  });

  it('creates a signing key again if a full disk has left an empty file', () => {
    writeFileSync(join(dataDir, 'sandbox.key'), '');
    const key = loadSigningKey('sandbox', dataDir);
    expect(key).toMatch(/^\w{32}$/);
    expect(loadSigningKey('sandbox', dataDir)).toBe(key);
  });

  it('saves all data as soon as the data folder is writable again', async () => {
    const told = vi.spyOn(console, 'error').mockImplementation(() => {});
    rmSync(dataDir, { recursive: true });
    writeFileSync(dataDir, 'a file in its place');
    await signIn(world, 'a');
    expect(() => world.store.save()).toThrow();
    await vi.waitFor(() => expect(told).toHaveBeenCalled());
    rmSync(dataDir);
    world.store.save();
    await world.close();
    world = await open();
    expect(Object.keys(world.store.data.accounts)).toEqual(['a']);
    told.mockRestore();
  });
});

it('keeps standing notices forever, and notices from the console for five minutes', async () => {
  const titles = () => noticesOf(world, '').map(({ content }) => JSON.parse(content).list[0].content);
  // Clocks of clients can be some seconds behind.
  const areValid = () =>
    noticesOf(world, '').every(({ startTime, endTime }) => {
      const time = clock.now() / SECOND;
      return Number(startTime) < time - 30 && Number(endTime) > time;
    });
  Object.assign(world.options, { notices: true });
  const standing = titles();
  expect(standing).toHaveLength(1);
  publishNotice(world, '五分钟后重启');
  expect([titles(), areValid()]).toEqual([[...standing, '五分钟后重启'], true]);
  clock.advance(4 * MINUTE);
  expect(titles()).toHaveLength(2);
  clock.leap(365 * DAY);
  expect([titles(), areValid()]).toEqual([standing, true]);
});

it('announces a notice to players who reconnect after going offline', async () => {
  const [, player] = await Client.enter(world, 'a');
  player.connection!.leave();
  const tell = vi.spyOn(player, 'tell');
  publishNotice(world, '五分钟后重启');
  expect(tell).toHaveBeenCalledWith(CmdCode.NoticeNewBc, {});
});

it('ends notices that open after the login a week after the start', () => {
  Object.assign(world.options, { notices: true });
  const count = () => noticesOf(world, `${eNOTICE_TYPE.GAME}`).length;
  expect(count()).toBeGreaterThan(0);
  clock.leap(7 * DAY);
  expect(count()).toBe(0);
});

it('never gives a new notice the id of a notice from before a restart', async () => {
  const ids: number[] = [];
  for (const text of ['花灯会', '又开张了']) {
    publishNotice(world, text);
    ids.push(noticesOf(world, '').at(-1)!.id);
    await world.close();
    clock.advance(1000);
    world = await open();
  }
  expect(new Set(ids).size).toBe(2);
});

describe('the game server', () => {
  it('restores a role and its items after a restart', async () => {
    const [first, role] = await Client.enter(world, 'a');
    grant(role, [{ id: MONEY, count: 5 }]);
    expect((await first.register()).player!.playerId).toBe(role.id);
    await first.send(CmdCode.PlayerSaveTempData, { data: { dataName: 'PETS', data: '{"a":1}' } });
    await world.close();

    world = await open();
    const again = await Client.login(world, 'a', { isNew: false });
    expect(again.player).toMatchObject({ playerId: role.id, nickname: role.record.nickname });
    const { item } = await again.send(CmdCode.ItemList, {});
    expect(item.find(({ itemRefId }) => itemRefId === MONEY)!.count).toBe(ownedCount(role, MONEY));
    expect((await again.send(CmdCode.PlayerGetTempData, { dataName: 'PETS' })).data).toMatchObject({ data: '{"a":1}' });
  });

  it('rejects requests without a valid login or session', async () => {
    const client = await Client.login(world, 'a');
    await expect(client.send(CmdCode.ItemList, {})).rejects.toMatchObject({ result: REFUSAL_CODE.notLoggedIn });
    const { player, sessionId } = await client.register();
    const back = { severIndex: 128, playerId: player!.playerId, sessionId: sessionId! };
    const stranger = await Client.login(world, 'b');
    await expect(
      stranger.send(CmdCode.PlayerReconnect, { ...back, clientVO: stranger.clientVO }),
    ).rejects.toMatchObject({
      result: REFUSAL_CODE.notLoggedIn,
    });
    await client.send(CmdCode.PlayerReconnect, { ...back, clientVO: client.clientVO });
    const forged = { ...client.clientVO, openId: 'b' };
    await expect(client.send(CmdCode.PlayerLogin, { clientVO: forged })).rejects.toMatchObject({
      result: REFUSAL_CODE.notLoggedIn,
    });
    clock.advance(86_400_000);
    await expect(client.send(CmdCode.PlayerLogin, { clientVO: client.clientVO })).rejects.toMatchObject({
      result: REFUSAL_CODE.loginExpired,
    });
    // A player who left the game open can still reconnect although the login has expired.
    await client.send(CmdCode.PlayerReconnect, { ...back, clientVO: client.clientVO });
  });

  it('lets players reconnect to their session after a restart', async () => {
    const client = await Client.login(world, 'a');
    const { player, sessionId } = await client.register();
    const { clientVO } = client;
    await world.close();
    world = await open();
    const back = await Client.login(world, 'b');
    await back.send(CmdCode.PlayerReconnect, {
      severIndex: 128,
      playerId: player!.playerId,
      sessionId: sessionId!,
      clientVO,
    });
    expect([...world.online()].map(({ id }) => id)).toEqual([player!.playerId]);
  });

  it('ends all sessions if the save file is an old backup', async () => {
    const [{ clientVO }, { id: playerId, visit }] = await Client.enter(world, 'a');
    await world.close();
    clock = new Clock(() => START + HOUR);
    world = await open();
    const back = await Client.login(world, 'b');
    const session = { severIndex: 128, playerId, sessionId: visit!.id, clientVO };
    await expect(back.send(CmdCode.PlayerReconnect, session)).rejects.toMatchObject({
      result: REFUSAL_CODE.notLoggedIn,
    });
  });

  it("sends the player's data after each reconnect, since earlier broadcasts may be lost", async () => {
    const [client, player] = await Client.enter(world, 'a');
    player.connection!.leave(MINUTE);
    player.record.level = 7;
    const tell = vi.spyOn(player, 'tell');
    const session = { playerId: player.id, sessionId: player.visit!.id, clientVO: client.clientVO };
    await client.send(CmdCode.PlayerReconnect, session);
    const attr = expect.arrayContaining([{ key: 'level', type: 'int64', int64Value: 7 }]);
    expect(tell).toHaveBeenCalledWith(CmdCode.PlayerBc, { attr });
    // It is still the day's first login: some badges depend on this.
    expect(JSON.stringify(tell.mock.calls)).not.toContain('todayFirstLogin');
  });

  it('closes the older connection when a player logs in again', async () => {
    const [first] = await Client.enter(world, 'a');
    const kicked = first.next(CmdCode.PlayerKick);
    const second = await Client.login(world, 'a', { isNew: false });
    expect(await kicked).toMatchObject({ type: 0 });
    await first.closed;
    expect(world.players.get(second.player!.playerId)!.connection).toBeDefined();
  });

  it("logs out a client's previous role when the client changes roles", async () => {
    const [client, first] = await Client.enter(world, 'a');
    const other = await Client.login(world, 'b');
    await client.send(CmdCode.PlayerReg, { clientVO: other.clientVO, gender: 1 });
    expect([...world.online()].map(({ record }) => record.account)).toEqual(['1_b']);
    expect(first.record.offlineTime).toBe(START);
  });

  it('answers a request with an unknown command code with an empty message', async () => {
    const [{ socket }] = await Client.enter(world, 'a');
    const codec = new FrameCodec();
    const request = { code: 4_000_000_000, sequence: 1000, body: new Uint8Array([8, 1]) };
    socket.send(codec.encode({ ...request, kind: FrameKind.Request }));
    const [data] = await once(socket, 'message');
    expect(codec.decode(data)).toMatchObject({ ...request, kind: FrameKind.Response, body: { length: 0 } });
  });

  it('keeps running when a client sends an invalid message', async () => {
    const [client] = await Client.enter(world, 'a');
    client.socket.send(new Uint8Array([9, 9]));
    await client.closed;
    await Client.login(world, 'a', { isNew: false });
  });

  it('logs nothing when a client sends a malformed request', async () => {
    const told = vi.spyOn(console, 'error').mockImplementation(() => {});
    const { socket } = await Client.login(world, 'a');
    const malformed = { kind: FrameKind.Request, code: CmdCode.HeartBeat, sequence: 9, body: new Uint8Array([255]) };
    socket.send(new FrameCodec().encode(malformed));
    const [answer] = await once(socket, 'message');
    expect(new FrameCodec().decode(answer).kind).toBe(FrameKind.Refusal);
    expect(told).not.toHaveBeenCalled();
    told.mockRestore();
  });

  it('limits the total size of the data that it stores for a client', async () => {
    const [client] = await Client.enter(world, 'a');
    const refuses = (length: number) =>
      client.refuses(CmdCode.PlayerAppendInfoSave, { append: { key: 'k'.repeat(length), value: '1' } });
    expect([await refuses(40_000), await refuses(40_001)]).toEqual([false, true]);
  });

  it('stores nothing when a request names an unknown shop, monthly card or chat channel', async () => {
    const [client] = await Client.enter(world, 'a');
    const [player] = [...world.online()];
    await client.send(CmdCode.ShopInfo, { shopId: 9999 });
    await client.refuses(CmdCode.MonthlyCardMainlineCulReward, { refId: 9999 });
    await client.send(CmdCode.SetChatRead, { channel: 9999, sendTime: 1 });
    expect(JSON.stringify(player!.record.features)).not.toContain('"9999":');
  });

  it('disconnects a client that sends requests but never reads responses', async () => {
    const [client] = await Client.enter(world, 'a');
    await client.send(CmdCode.PlayerAppendInfoSave, { append: { key: 'k', value: 'v'.repeat(40_000) } });
    client.socket.pause();
    for (let i = 0; i < 600; i++) void client.send(CmdCode.PlayerAppendInfo);
    await vi.waitFor(() => expect([...world.online()].some(({ connection }) => connection)).toBe(false), 20_000);
  });

  it('answers other players while a client sends many requests', async () => {
    const [client, one] = await Client.enter(world, 'a');
    const [other] = await Client.enter(world, 'b');
    const asked: number[] = [];
    world.events.on('asked', ({ id }) => asked.push(id));
    for (let i = 0; i < 1000; i++) void client.send(CmdCode.GetDynamicActivityInfo);
    await other.send(CmdCode.HeartBeat);
    expect(asked.filter((id) => id === one.id).length).toBeLessThan(500);
  });

  it('notifies clients when a new hour begins', async () => {
    const [client] = await Client.enter(world, 'a');
    const told = client.next(CmdCode.HourRefreshBc);
    clock.advance(3_600_000);
    expect(await told).toMatchObject({ hour: 13 });
  });

  it('announces the daily resets that were due while the machine slept', async () => {
    const [, player] = await Client.enter(world, 'a');
    const tell = vi.spyOn(player, 'tell');
    clock.leap(20 * 3_600_000);
    const hours = tell.mock.calls.flatMap(([code, body]) => (code === CmdCode.HourRefreshBc ? [body] : []));
    expect(hours).toEqual([{ hour: 0 }, { hour: 5 }, { hour: 8 }]);
  });
});

describe('goods', () => {
  it("deducts nothing if the player can't pay the whole price", async () => {
    const [client, player] = await Client.enter(world, 'a');
    const money = ownedCount(player, MONEY);
    expect(
      tryDeduct(player, [
        { id: MONEY, count: money },
        { id: MONEY, count: 1 },
      ]),
    ).toBe(false);
    expect(tryDeduct(player, [{ id: MONEY, count: -1 }])).toBe(false);
    expect(ownedCount(player, MONEY)).toBe(money);
    const told = client.next(CmdCode.ItemBc);
    expect(tryDeduct(player, [{ id: MONEY, count: money }])).toBe(true);
    expect((await told).itemList).toMatchObject([{ itemRefId: MONEY, count: 0 }]);
  });

  it("delivers a paid order only if the payment's signature and price are right", async () => {
    const client = await Client.login(world, 'a');
    const playerId = (await client.register()).player!.playerId;
    const { gameOrderId } = await client.send(CmdCode.GetGameOrderId, { payType: 1, productId: 1, payChannelId: 1 });
    const saved = () => readFileSync(join(dataDir, 'world.json'), 'utf8');
    // The order must be saved before the player can pay.
    expect(saved()).toContain(gameOrderId);
    const before = ownedCount(world.players.get(playerId)!, DIAMONDS);
    await world.close();
    world = await open();
    const again = await Client.login(world, 'a', { isNew: false });
    const payment = { orderId: gameOrderId, payAmount: 6, serverId: 128, playerId };
    const serverSign = Client.paymentSign(payment, 'key');
    expect(await post(world, 'pay/sandbox.do', { ...payment, serverSign: 'x' })).toMatchObject({ code: 403 });
    expect(await post(world, 'pay/sandbox.do', { ...payment, payAmount: 1, serverSign })).toMatchObject({ code: 404 });
    const proxy = { 'x-forwarded-host': 'play.example.com' };
    expect(await post(world, 'pay/sandbox.do', { ...payment, serverSign }, proxy)).toMatchObject({ code: 403 });
    const told = again.next(CmdCode.PaySuccess);
    expect(await post(world, 'pay/sandbox.do', { ...payment, serverSign })).toEqual({ code: 200 });
    // The goods must be saved before the payment service gets its response.
    const { players } = JSON.parse(saved()) as WorldData;
    expect(players.find((player) => player.playerId === playerId)!.items[DIAMONDS]).toBe(before + 66);
    expect((await told).payChannelInfo).toMatchObject({ key: '1', payTimes: 1 });
    expect(await post(world, 'pay/sandbox.do', { ...payment, serverSign })).toMatchObject({ code: 404 });
  });
});

it('closes purchases for players who come through a reverse proxy', async () => {
  const isOpen = async (headers: object) => {
    const reply = await post(world, 'infocenter/static3/qv/upgrade/json/1/innerdev01.json', {}, headers);
    return reply.resourcesUpdateConfigV3.gameConfig.isOpenRecharge;
  };
  const headers = { 'x-forwarded-host': 'play.example.com' };
  expect([await isOpen({}), await isOpen(headers)]).toEqual([true, false]);
  const client = await Client.login(world, 'a', { headers });
  await client.register();
  // The registration has scheduled a write. Complete it, so that it isn't mistaken for a write of the order.
  world.store.save();
  const save = vi.spyOn(world.store, 'save');
  await expect(
    client.send(CmdCode.GetGameOrderId, { payType: 1, productId: 1, payChannelId: 1 }),
  ).rejects.toMatchObject({ text: '这里暂未开放充值' });
  expect(save).not.toHaveBeenCalled();
});

describe('the clock', () => {
  it('runs daily and weekly callbacks at midnight in China', () => {
    const own = new Clock(() => START);
    const times: string[] = [];
    own.each('day', (now) => times.push(`day ${new Date(now).toISOString()}`));
    own.each('week', (now) => times.push(`week ${new Date(now).toISOString()}`));
    own.advance(8 * 86_400_000);
    expect(times).toHaveLength(9);
    expect(times[0]).toBe('day 2026-06-01T16:00:00.000Z');
    expect(times).toContain('week 2026-06-07T16:00:00.000Z');
  });

  it('saves how far testers have moved it forward', async () => {
    Object.assign(world.options, { gm: true });
    const [client] = await Client.enter(world, 'a');
    await client.send(CmdCode.GmCommand, { command: 'addtime', arg: ['60'] });
    expect(world.store.data.clockAhead).toBe(60 * MINUTE);
  });
});
