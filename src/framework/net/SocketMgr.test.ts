import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { hooks } from '#engine/hooks';
import { CmdCode } from '#protocol/codes';
import { type Frame, FrameCodec, FrameKind } from '#protocol/FrameCodec';
import * as net from '#protocol/net';
import { CmdProto } from '#protocol/pairs';
import { AppFacade } from '../facade/AppFacade';
import { NotifyName } from '../facade/NotifyName';
import { VZNotifyName } from '../facade/VZNotifyName';
import { gameHooks } from '../hooks';
import { NetLog } from '../log/loggers';
import { Global } from '../util/Global';
import { loadView, registerViews } from '../view/viewSources';
import { runInNextTask } from './MessageScheduler';
import { provideMessages } from './messageClasses';
import { NetRefusal } from './NetRefusal';
import { request } from './request';
import { ENetStatus, type Socket, SocketMgr } from './SocketMgr';
import { sendOnce } from './sendOnce';

provideMessages(CmdProto);

const codec = new FrameCodec();
const lost = { result: 0, text: '' };

/** Fake socket through which the tests respond as the server. */
class Line implements Socket {
  static all: Line[] = [];
  static get last(): Line {
    return Line.all.at(-1)!;
  }

  binaryType = '';
  readyState = 0;
  onopen: Socket['onopen'] = null;
  onmessage: Socket['onmessage'] = null;
  onerror: Socket['onerror'] = null;
  onclose: Socket['onclose'] = null;
  readonly sent: Frame[] = [];

  constructor(readonly url: string) {
    Line.all.push(this);
  }

  send(data: Uint8Array): void {
    this.sent.push(codec.decode(data));
  }
  open(): void {
    this.readyState = 1;
    this.onopen?.({});
  }
  close(): void {
    if (this.readyState === 3) return;
    this.readyState = 3;
    this.onclose?.({ target: this });
  }

  push(code: CmdCode, body: Uint8Array): void {
    this.receive({ kind: FrameKind.Broadcast, code, sequence: 0, body });
  }
  receive(frame: Frame): void {
    this.onmessage?.({ data: codec.encode(frame).buffer });
  }
  /** Responds to the request at this index in `sent`. */
  answer(index: number, body: Uint8Array = new Uint8Array()): void {
    this.receive({ ...this.sent[index]!, kind: FrameKind.Response, body });
  }
  refuse(index: number, result: number, text: string): void {
    this.receive({ ...this.sent[index]!, kind: FrameKind.Refusal, body: codec.encodeRefusal({ result, text }) });
  }
  get codes(): number[] {
    return this.sent.map(({ code }) => code);
  }
}

let socket: SocketMgr;
let told: unknown[];

beforeEach(async () => {
  Line.all = [];
  socket = new SocketMgr();
  socket.createSocket = (url) => new Line(url);
  told = [];
  vi.restoreAllMocks();
  vi.spyOn(AppFacade.it, 'sendNotification').mockImplementation((name, body, type) => {
    if (name !== VZNotifyName.SEND_BE_NET_ADD_CMD) told.push(type === undefined ? name : [name, body, type]);
  });
  vi.spyOn(gameHooks, 'canReconnect').mockReturnValue(true);
  vi.spyOn(gameHooks, 'reconnectPlayer').mockImplementation(() => socket.send(CmdCode.PlayerReconnect));
  vi.spyOn(gameHooks, 'clearSession');
  const connected = socket.connect('game.example', 7001);
  Line.last.open();
  await connected;
});

afterEach(() => socket.disconnect());

describe('requests', () => {
  it('matches each response to its request, even if several have the same code', async () => {
    const first = socket.send(CmdCode.ChangeLog, { type: 1 });
    const second = socket.send(CmdCode.ChangeLog, { type: 2 });
    Line.last.answer(1, net.CmdChangeLogRspMsg.encode({ type: 2 }).finish());
    Line.last.answer(0, net.CmdChangeLogRspMsg.encode({ type: 1 }).finish());
    expect([(await first).type, (await second).type]).toEqual([1, 2]);
  });

  it('adds to each response the id of the tap that caused the request', async () => {
    vi.mocked(AppFacade.it.sendNotification).mockImplementation((name, body: any) => {
      if (name === VZNotifyName.SEND_BE_NET_ADD_CMD && body.cmdCode === CmdCode.HeartBeat) body.req.operationId = 'tap';
      else told.push([name, body]);
    });
    const tapped = socket.send(CmdCode.HeartBeat);
    Line.last.answer(0);
    expect((await tapped).operationId).toBe('tap');
    expect(Line.last.sent[0]!.body).toHaveLength(0);
    expect(told).toContainEqual([VZNotifyName.SEND_BE_NET_REMOVE_CMD, { messageId: CmdCode.HeartBeat }]);
  });

  it("rejects a refused request with the server's result and sends a notification", async () => {
    const refused = socket.send(CmdCode.TalentLevelUp, { talentRefId: 5 });
    Line.last.refuse(0, 1203, '金币不足');
    await expect(refused).rejects.toMatchObject({ result: 1203, text: '金币不足' });
    expect(told).toEqual([[VZNotifyName.NetError, 1203, '金币不足']]);
  });

  it('runs reload handlers after a refused request, but not after a lost connection', () => {
    const askAnew = vi.fn();
    AppFacade.it.refused.add({}, `${CmdCode.TalentLevelUp}`, askAnew);
    for (let i = 0; i < 2; i++) socket.send(CmdCode.TalentLevelUp, { talentRefId: 5 }).catch(() => {});
    Line.last.refuse(0, 1203, '');
    socket.forgetRequests();
    expect(askAnew.mock.calls).toEqual([[{ talentRefId: 5 }, undefined]]);
  });

  it('rejects only the requests that have waited too long for a response', async () => {
    const first = socket.send(CmdCode.WishTree);
    clock.step(40_000);
    const second = socket.send(CmdCode.ItemList);
    clock.step(20_000);
    socket.forgetLost(60_000);
    Line.last.answer(1);
    await expect(first).rejects.toMatchObject(lost);
    await second;
  });

  it('shows the busy overlay, except for quiet requests and heartbeats', async () => {
    const busy = vi.spyOn(gameHooks, 'showBusy');
    Global.isShowNetLoading = true;
    const loud = socket.send(CmdCode.ItemList);
    void socket.send(CmdCode.PlayerAppendInfoSave, {}, true);
    void socket.send(CmdCode.HeartBeat);
    Global.isShowNetLoading = false;
    expect(busy.mock.calls).toEqual([[true]]);
    Line.last.answer(0);
    await loud;
    expect(busy.mock.calls).toEqual([[true], [false]]);
  });

  it('shows no busy overlay for requests that a broadcast causes', async () => {
    const busy = vi.spyOn(gameHooks, 'showBusy');
    busy.mockClear();
    Global.isShowNetLoading = true;
    socket.on(CmdCode.HourRefreshBc, null, async () => {
      await socket.send(CmdCode.ItemList);
      await socket.send(CmdCode.WishTree);
    });
    Line.last.push(CmdCode.HourRefreshBc, net.CmdHourRefreshBC.encode({ hour: 0 }).finish());
    Line.last.answer(0);
    await expect.poll(() => Line.last.sent).toHaveLength(2);
    expect(busy).not.toHaveBeenCalled();
    await new Promise<void>(runInNextTask);
    void socket.send(CmdCode.ItemList).catch(() => {});
    Global.isShowNetLoading = false;
    expect(busy).toHaveBeenCalledOnce();
  });

  it('handles each response before later broadcasts, even if all arrive at once', async () => {
    const heard: string[] = [];
    socket.on(CmdCode.HourRefreshBc, null, ({ hour }) => heard.push(`hour ${hour}`));
    const keep = async (type: number): Promise<void> => {
      await request(CmdCode.ChangeLog, { type }, () => heard.push(`log ${type}`));
    };
    const push = (hour: number) =>
      Line.last.push(CmdCode.HourRefreshBc, net.CmdHourRefreshBC.encode({ hour }).finish());
    vi.spyOn(SocketMgr, 'it', 'get').mockReturnValue(socket);
    void keep(1);
    void keep(2);
    push(0);
    Line.last.answer(0);
    push(1);
    Line.last.answer(1);
    push(2);
    Line.last.close();
    await expect.poll(() => socket.netStatus).toBe(ENetStatus.Reopening);
    expect(heard).toEqual(['hour 0', 'log 1', 'hour 1', 'log 2', 'hour 2']);
  });

  it('rejects open requests at logout and ignores late responses', async () => {
    const open = socket.send(CmdCode.ItemList);
    socket.forgetRequests();
    Line.last.answer(0);
    await expect(open).rejects.toMatchObject(lost);
    expect(socket.netStatus).toBe(ENetStatus.Open);
  });

  it('sends only one request at a time for the same button', async () => {
    const button = {};
    const buy = () => sendOnce(button, () => socket.send(CmdCode.ShopPurchaseItem));
    const [first, second] = [buy(), buy()];
    expect(await second).toBeUndefined();
    Line.last.refuse(0, 7, '');
    expect(await first).toBeUndefined();
    void buy();
    expect(Line.last.sent).toHaveLength(2);
  });
});

describe('broadcasts', () => {
  it('calls the remaining listeners of a broadcast after one has failed', () => {
    const failed = vi.spyOn(hooks, 'failed').mockImplementation(() => {});
    const heard: string[] = [];
    const on = (name: string, target = {}) =>
      socket.on(CmdCode.HourRefreshBc, target, ({ hour }) => {
        heard.push(`${name} ${hour}`);
        if (name === 'b') throw new Error('b');
      });
    for (const name of ['a', 'b', 'c']) on(name);
    on('gone', { destroyed: true });
    Line.last.push(CmdCode.HourRefreshBc, net.CmdHourRefreshBC.encode({ hour: 5 }).finish());
    expect(heard).toEqual(['a 5', 'b 5', 'c 5']);
    expect(failed).toHaveBeenCalledOnce();
  });

  it('skips broken messages and keeps the connection open', async () => {
    const log = vi.spyOn(NetLog, 'error').mockImplementation(() => {});
    const hours: number[] = [];
    socket.on(CmdCode.HourRefreshBc, null, ({ hour }) => hours.push(hour));
    const cut = socket.send(CmdCode.ItemList);
    Line.last.push(CmdCode.HourRefreshBc, new Uint8Array([8]));
    Line.last.onmessage?.({ data: new ArrayBuffer(3) });
    Line.last.answer(0, new Uint8Array([10, 200]));
    Line.last.push(CmdCode.HourRefreshBc, new Uint8Array([8, 6]));
    await expect(cut).rejects.toMatchObject(lost);
    await expect.poll(() => hours).toEqual([6]);
    expect(log.mock.calls.map(([, code]) => code)).toEqual([CmdCode.HourRefreshBc, '', CmdCode.ItemList]);
  });
});

describe('connection', () => {
  it("reports the server's URL when `connect` fails", async () => {
    const failing = socket.connect('nobody.example', 1);
    Line.last.close();
    await expect(failing).rejects.toMatchObject({ target: { url: 'ws://nobody.example:1/' } });
    expect(socket.netStatus).toBe(ENetStatus.Idle);
    await expect(socket.send(CmdCode.ItemList)).rejects.toMatchObject(lost);
  });

  it('resends unanswered requests in order after a reconnect', async () => {
    const inFlight = socket.send(CmdCode.ItemList);
    const answered = socket.send(CmdCode.ChangeLog);
    Line.last.close();
    expect(told).toEqual([NotifyName.START_SOCKET_RECONNECT]);

    const waiting = socket.send(CmdCode.HeartBeat);
    Line.last.close();
    clock.step(3000);
    expect(Line.all).toHaveLength(3);
    Line.last.open();
    expect(Line.last.codes).toEqual([CmdCode.PlayerReconnect]);
    expect(socket.netStatus).toBe(ENetStatus.Reopening);
    clock.step(3000);
    expect(Line.all).toHaveLength(3);

    // The server repeats its last messages before it confirms the reconnect.
    Line.last.receive({ ...Line.all[0]!.sent[1]!, kind: FrameKind.Response, body: new Uint8Array() });
    await answered;
    Line.last.answer(0);
    await new Promise(setImmediate);
    expect(socket.netStatus).toBe(ENetStatus.Open);
    expect(Line.last.codes).toEqual([CmdCode.PlayerReconnect, CmdCode.ItemList, CmdCode.HeartBeat]);
    expect(Line.last.sent[1]).toEqual(Line.all[0]!.sent[0]);
    Line.last.answer(1);
    Line.last.answer(2, net.CmdHeartBeatRspMsg.encode({ systemStamp: 9 }).finish());
    await inFlight;
    expect((await waiting).systemStamp).toBe(9);
    clock.step(60_000);
    expect(told).toEqual([NotifyName.START_SOCKET_RECONNECT, NotifyName.SOCKET_RECONNECT_SUC]);
  });

  it.each([
    ['reconnects if the server is silent for ten seconds', false],
    ['stays connected if other messages arrive', true],
  ])('checks the connection when a response is late: %s', async (_, speaks) => {
    Global.isShowNetLoading = true;
    const { last } = Line;
    const asked = socket.send(CmdCode.ItemList);
    Global.isShowNetLoading = false;
    clock.step(5000);
    if (speaks) last.push(CmdCode.HourRefreshBc, new Uint8Array());
    clock.step(5000);
    expect(socket.netStatus).toBe(speaks ? ENetStatus.Open : ENetStatus.Reopening);
    if (!speaks) {
      Line.last.open();
      Line.last.answer(0);
      await new Promise(setImmediate);
      expect(Line.last.sent[1]).toEqual(last.sent[0]);
    }
    Line.last.answer(speaks ? 0 : 1);
    await asked;
  });

  it("reconnects if the server is silent while a view's code is loading", () => {
    vi.spyOn(SocketMgr, 'it', 'get').mockReturnValue(socket);
    registerViews({ Slow: () => new Promise(() => {}) });
    void loadView('Slow');
    clock.step(10_000);
    expect(told).toContain(NotifyName.START_SOCKET_RECONNECT);
  });

  it('reconnects again if resuming the session fails without a reason', async () => {
    vi.mocked(gameHooks.reconnectPlayer).mockRejectedValueOnce(new NetRefusal());
    socket.loseLine();
    const silent = Line.last;
    silent.open();
    await new Promise(setImmediate);
    expect(silent.readyState).toBe(3);
    clock.step(3000);
    Line.last.open();
    Line.last.answer(0);
    await new Promise(setImmediate);
    expect(socket.netStatus).toBe(ENetStatus.Open);
  });

  it('reconnects again if the server is silent for ten seconds instead of resuming the session', async () => {
    Line.last.close();
    Line.last.open();
    const lines = [9000, 3000].map((ms) => {
      clock.step(ms);
      return Line.all.length;
    });
    expect(lines).toEqual([2, 3]);
    Line.last.open();
    Line.last.answer(0);
    await new Promise(setImmediate);
    expect([socket.netStatus, Line.last.codes]).toEqual([ENetStatus.Open, [CmdCode.PlayerReconnect]]);
  });

  it('skips broadcasts that the server repeats after a reconnect', () => {
    const hours: number[] = [];
    socket.on(CmdCode.HourRefreshBc, null, ({ hour }) => hours.push(hour));
    const push = (sequence: number, hour: number) =>
      Line.last.receive({
        kind: FrameKind.Broadcast,
        code: CmdCode.HourRefreshBc,
        sequence,
        body: net.CmdHourRefreshBC.encode({ hour }).finish(),
      });
    push(1, 4);
    push(2, 5);
    Line.last.close();
    Line.last.open();
    for (const [sequence, hour] of [
      [1, 4],
      [2, 5],
      [3, 6],
    ] as const)
      push(sequence, hour);
    push(0, 7);
    expect(hours).toEqual([4, 5, 6, 7]);
  });

  it("rejects pending requests on disconnect if the server can't detect duplicates", async () => {
    socket.codec = new (class extends FrameCodec {
      override readonly knowsRepeats = false;
    })();
    const inFlight = socket.send(CmdCode.ItemList);
    Line.last.close();
    await expect(inFlight).rejects.toMatchObject(lost);
  });

  it.each([
    [
      'after a minute of failed attempts',
      () => {
        clock.step(600_000);
        for (let i = 0; i < 18; i++) clock.step(3000);
        expect(socket.netStatus).toBe(ENetStatus.Reopening);
        clock.step(3000);
      },
    ],
    [
      'when the server refuses to resume the session',
      () => {
        Line.last.open();
        Line.last.refuse(0, 205, '');
      },
    ],
  ])('gives up reconnecting %s', async (_, fail) => {
    Line.last.close();
    const waiting = socket.send(CmdCode.ItemList);
    fail();
    await expect(waiting).rejects.toMatchObject(lost);
    expect(socket.netStatus).toBe(ENetStatus.Idle);
    expect(told).toContain(NotifyName.SOCKET_RECONNECT_FAIL);
    expect(gameHooks.clearSession).toHaveBeenCalledOnce();
    const attempts = Line.all.length;
    clock.step(3000);
    expect(Line.all).toHaveLength(attempts);
  });

  it.each([
    ['the client has disconnected', () => socket.disconnect()],
    ['the player has logged in to another server', () => void socket.connect('b.example', 2).catch(() => {})],
    [
      'the server has kicked the player',
      () => {
        vi.mocked(gameHooks.canReconnect).mockReturnValue(false);
        Line.last.close();
      },
    ],
  ])("doesn't reconnect after %s", (_, end) => {
    const before = socket.send(CmdCode.ItemList);
    end();
    clock.step(3000);
    expect(told).toEqual([]);
    expect(socket.netStatus).not.toBe(ENetStatus.Reopening);
    return expect(before).rejects.toMatchObject(lost);
  });

  it('keeps the connection of a new login that begins during a reconnect', async () => {
    Line.last.close();
    Line.last.open();
    const connected = socket.connect('b.example', 2);
    await new Promise(setImmediate);
    Line.last.open();
    await connected;
    expect(socket.netStatus).toBe(ENetStatus.Open);
  });

  it('stops reconnecting when the player logs out', () => {
    Line.last.close();
    socket.disconnect();
    clock.step(120_000);
    expect(Line.all).toHaveLength(2);
    expect(told).toEqual([NotifyName.START_SOCKET_RECONNECT]);
  });
});
