import { clock } from '#engine/Clock';
import { hooks } from '#engine/hooks';
import { CmdCode } from '#protocol/codes';
import { type Frame, FrameCodec, FrameKind } from '#protocol/FrameCodec';
import type { Bc, BcCode, Req, ReqCode, Rsp } from '#protocol/pairs';
import { DecodeError } from '#protocol/wire';
import { GameConfig } from '../config/GameConfig';
import { host } from '../config/host';
import { OVERTIME_COUNT, SOCKET_RECONNECT_DURATION, SOCKET_RECONNECT_INTERVAL } from '../constants';
import { AppFacade } from '../facade/AppFacade';
import { NotifyName } from '../facade/NotifyName';
import { VZNotifyName } from '../facade/VZNotifyName';
import { gameHooks } from '../hooks';
import { NetLog } from '../log/loggers';
import { singleton } from '../singleton';
import { Global } from '../util/Global';
import { messages } from './messages';
import { NetRefusal } from './NetRefusal';
import { soon, Turns } from './Turns';

export enum ENetStatus {
  /** No connection, and none is being made. */
  Idle,
  Opening,
  Open,
  /** The connection was lost; the player's place on the server is being taken back. */
  Reopening,
}

/** The part of a WebSocket that is used here. */
export interface Socket {
  binaryType: string;
  readonly readyState: number;
  onopen: ((event: any) => void) | null;
  onmessage: ((event: any) => void) | null;
  onerror: ((event: any) => void) | null;
  onclose: ((event: any) => void) | null;
  send(data: Uint8Array<ArrayBuffer>): void;
  close(): void;
}

/** Names the tap that caused the request, so that what the answer opens is reported under it. */
export type Answer<C extends ReqCode> = Rsp<C> & { operationId?: string };

const OPEN = 1;

interface Request {
  readonly sequence: number;
  readonly code: ReqCode;
  readonly asked: object;
  readonly body: Uint8Array;
  readonly operationId: string | undefined;
  readonly quiet: boolean;
  sentAt: number;
  resolve(answer: any): void;
  reject(reason: NetRefusal): void;
}

interface Listener {
  readonly target: any;
  readonly handler: (message: any) => void;
}

/** The one connection to the game server: requests go out, answers and broadcasts come in. */
export class SocketMgr {
  static get it(): SocketMgr {
    return singleton(this);
  }

  netStatus = ENetStatus.Idle;
  /** Hosts without a WebSocket of their own put another one here. */
  createSocket = (url: string): Socket => new WebSocket(url);
  codec = new FrameCodec();

  private socket: Socket | null = null;
  private readonly turns = new Turns();
  private url = '';
  private sequence = 0;
  /** In their order; what is asked while the connection is being restored waits here too. */
  private readonly unanswered = new Map<number, Request>();
  /** The number of the latest broadcast. */
  private heard = 0;
  /** When the server last said anything. */
  private heardAt = 0;
  private attemptsLeft = 0;
  private tapped: object | null = null;
  private isQuiet = false;
  /** While a broadcast is told: nobody asked for what follows it. */
  isTelling = false;
  private readonly listeners = new Map<BcCode, readonly Listener[]>();

  /** Rejects with the socket's event. An old connection ends without a word. */
  connect(address: string, port: number): Promise<void> {
    this.disconnect();
    const isSecure = host.isMiniGame ? Global.WxWsProtocol === 'wss' : GameConfig.isWss;
    this.url = `${isSecure ? 'wss' : 'ws'}://${address}:${port}/`;
    this.netStatus = ENetStatus.Opening;
    return new Promise((resolve, reject) => {
      this.open(() => {
        this.netStatus = ENetStatus.Open;
        resolve();
      }, reject);
    });
  }

  disconnect(): void {
    this.netStatus = ENetStatus.Idle;
    this.heard = 0;
    clock.real.clearAll(this);
    this.dropSocket();
    this.forgetRequests();
  }

  /** Ends every open request, as at a logout: its answer concerns nobody any more. */
  forgetRequests(): void {
    this.refuse([...this.unanswered.values()]);
  }

  /** The server still speaks, so what it hasn't answered for so long it has lost: nobody waits for that any more. */
  forgetLost(age: number): void {
    const { now } = clock.real;
    this.refuse([...this.unanswered.values()].filter(({ sentAt }) => now - sentAt >= age));
  }

  private refuse(requests: readonly Request[]): void {
    for (const { sequence, reject } of requests) {
      this.unanswered.delete(sequence);
      reject(new NetRefusal());
    }
  }

  /** A line that says nothing any more counts as closed, whatever its socket believes. */
  loseLine(): void {
    this.dropSocket();
    this.onClosed();
  }

  /**
   * The screen is free again, and she may ask for the same once more: on a phone in a lift the line only seems to stand.
   * A server that doesn't know repeated requests gets the time of two heartbeats.
   */
  private loseSilentLine(): void {
    if (this.netStatus !== ENetStatus.Open || !this.codec.knowsRepeats) return;
    const askedBy = clock.real.now - OVERTIME_COUNT;
    const isSilent = [...this.unanswered.values()].some(({ sentAt }) => sentAt >= this.heardAt && sentAt <= askedBy);
    if (isSilent) this.loseLine();
  }

  /** While she waits for something that comes over another line: when this one is silent too, she hears why. */
  probe(): void {
    if (this.netStatus !== ENetStatus.Open) return;
    this.send(CmdCode.HeartBeat).catch(() => {});
    clock.real.once(OVERTIME_COUNT, this, this.loseSilentLine);
  }

  /** What a tap on the control sends at once is reported under it. */
  tappedOn<T>(control: object | null, send: () => T): T {
    this.tapped = control;
    try {
      return send();
    } finally {
      this.tapped = null;
    }
  }

  /** What is sent at once leaves the screen free while its answer is awaited, and so does what follows that. */
  quietly<T>(send: () => T): T {
    const { isQuiet } = this;
    this.isQuiet = true;
    try {
      return send();
    } finally {
      this.isQuiet = isQuiet;
    }
  }

  /** `quiet` leaves the screen free while the answer is awaited. */
  send<C extends ReqCode>(code: C, body?: Req<C> | null, quiet = this.isQuiet): Promise<Answer<C>> {
    // A copy: the caller may send the same record again, after another tap.
    const req: Req<C> & { operationId?: string } = { ...body! };
    AppFacade.it.sendNotification(VZNotifyName.SEND_BE_NET_ADD_CMD, { cmdCode: code, req, target: this.tapped });
    const bytes = messages()
      .requests[code][0].encode(req as object)
      .finish();
    const answer = new Promise<Answer<C>>((resolve, reject) => {
      const { operationId } = req;
      const sentAt = clock.real.now;
      this.route({
        sequence: ++this.sequence,
        code,
        asked: req,
        body: bytes,
        operationId,
        quiet,
        sentAt,
        resolve,
        reject,
      });
    });
    if (quiet || !Global.isShowNetLoading || code === CmdCode.HeartBeat) return answer;
    gameHooks.showBusy(true);
    clock.real.once(OVERTIME_COUNT, this, this.loseSilentLine);
    return answer.finally(() => gameHooks.showBusy(false));
  }

  private route(request: Request): void {
    const isOpen = this.socket?.readyState === OPEN;
    const isRestoring = this.netStatus === ENetStatus.Reopening;
    if (!isOpen && !isRestoring) {
      request.reject(new NetRefusal());
      return;
    }
    this.unanswered.set(request.sequence, request);
    if (isOpen && (!isRestoring || request.code === CmdCode.PlayerReconnect)) this.write(request);
  }

  private write(request: Request): void {
    const { code, sequence, body } = request;
    request.sentAt = clock.real.now;
    this.socket!.send(this.codec.encode({ kind: FrameKind.Request, code, sequence, body }));
  }

  /** Subscriptions outlive every connection; those of a destroyed node end with it. */
  on<C extends BcCode>(code: C, target: unknown, handler: (message: Bc<C>) => void): void {
    this.listeners.set(code, [...this.listenersOf(code), { target, handler }]);
  }

  private listenersOf(code: BcCode): readonly Listener[] {
    return (this.listeners.get(code) ?? []).filter(({ target }) => !target?.destroyed);
  }

  private open(opened: () => void, failed: (event: unknown) => void): void {
    const socket = this.createSocket(this.url);
    this.socket = socket;
    socket.binaryType = 'arraybuffer';
    socket.onopen = () => {
      if (this.socket === socket) opened();
    };
    const inTurn = (event: () => void): void => {
      this.turns.take(() => {
        if (this.socket === socket) event();
      });
    };
    socket.onmessage = ({ data }) => inTurn(() => this.receive(data));
    socket.onerror = failed;
    socket.onclose = (event) => {
      failed(event);
      inTurn(() => this.onClosed());
    };
  }

  private dropSocket(): void {
    const { socket } = this;
    this.socket = null;
    socket?.close();
  }

  private onClosed(): void {
    this.socket = null;
    if (this.netStatus === ENetStatus.Reopening) {
      this.refuse([...this.unanswered.values()].filter(({ code }) => code === CmdCode.PlayerReconnect));
      return;
    }
    const canReturn = this.netStatus === ENetStatus.Open && gameHooks.canReconnect();
    if (!canReturn || !this.codec.knowsRepeats) this.forgetRequests();
    if (canReturn) this.startReopening();
    else this.netStatus = ENetStatus.Idle;
  }

  private startReopening(): void {
    this.netStatus = ENetStatus.Reopening;
    clock.real.loop(SOCKET_RECONNECT_INTERVAL, this, this.reopen);
    this.attemptsLeft = SOCKET_RECONNECT_DURATION / SOCKET_RECONNECT_INTERVAL;
    this.reopen();
    AppFacade.it.sendNotification(NotifyName.START_SOCKET_RECONNECT);
  }

  /** Attempts are counted, not minutes: a phone that slept meanwhile still gets all of them. */
  private reopen(): void {
    if (this.attemptsLeft-- === 0) {
      this.giveUp();
      return;
    }
    // The line stands, and the server is being asked for the player's place.
    if (this.socket?.readyState === OPEN) return;
    this.dropSocket();
    this.open(
      () => void this.restore(),
      () => {},
    );
  }

  private async restore(): Promise<void> {
    const { socket } = this;
    try {
      await gameHooks.reconnectPlayer();
    } catch (reason) {
      if (!(reason instanceof NetRefusal)) throw reason;
      // When the line broke again or says nothing, the next attempt follows.
      if (reason.result !== 0) this.giveUp(reason.text);
      else if (this.socket === socket) this.loseLine();
      return;
    }
    if (this.socket !== socket || socket?.readyState !== OPEN) return;
    clock.real.clearAll(this);
    this.netStatus = ENetStatus.Open;
    // Under their old numbers: what was done before the line broke is not done again.
    for (const request of this.unanswered.values()) this.write(request);
    AppFacade.it.sendNotification(NotifyName.SOCKET_RECONNECT_SUC);
  }

  private giveUp(reason?: string): void {
    this.disconnect();
    AppFacade.it.sendNotification(NotifyName.SOCKET_RECONNECT_FAIL);
    gameHooks.clearSession(reason);
  }

  private receive(data: ArrayBuffer): void {
    this.heardAt = clock.real.now;
    const frame = readable(() => this.codec.decode(data));
    if (!frame) return;
    // A server may also push under the code of an answer.
    if (frame.kind === FrameKind.Broadcast || frame.sequence === 0) this.onBroadcast(frame);
    else this.onAnswer(frame);
  }

  private onBroadcast({ code, sequence, body }: Frame): void {
    // After a broken line the server repeats what may have been lost.
    if (sequence !== 0 && sequence <= this.heard) return;
    if (sequence !== 0) this.heard = sequence;
    const listeners = this.listenersOf(code as BcCode);
    if (listeners.length === 0) return;
    const message = readable(() => messages().broadcasts[code as BcCode].decode(body), code);
    if (!message) return;
    this.isTelling = true;
    for (const { target, handler } of listeners) {
      try {
        this.quietly(() => handler.call(target, message));
      } catch (error) {
        hooks.failed(error, `broadcast ${code}`);
      }
    }
    this.isTelling = false;
  }

  private onAnswer({ kind, sequence, body }: Frame): void {
    const request = this.unanswered.get(sequence);
    if (!request) return;
    this.unanswered.delete(sequence);
    if (this.unanswered.size === 0) clock.real.clear(this, this.loseSilentLine);
    this.turns.hold();
    const { code, asked, operationId, quiet, resolve, reject } = request;
    this.isQuiet = quiet;
    // Those who awaited it have gone on by then.
    if (quiet)
      soon(() => {
        this.isQuiet = false;
      });
    if (operationId) AppFacade.it.sendNotification(VZNotifyName.SEND_BE_NET_REMOVE_CMD, { messageId: code });
    if (kind === FrameKind.Refusal) {
      const { result, text } = readable(() => this.codec.decodeRefusal(body), code) ?? new NetRefusal();
      // Its caller still hears of the refusal last, but also when a view fails over the notification.
      reject(new NetRefusal(result, text));
      // What ends the session is told with its end.
      if (result === 0 || code === CmdCode.PlayerReconnect) return;
      AppFacade.it.sendNotification(VZNotifyName.NetError, result, text);
      AppFacade.it.refused.tell(String(code), asked);
      return;
    }
    const answer = readable(() => messages().requests[code][1].decode(body), code);
    if (answer) resolve(operationId ? Object.assign(answer, { operationId }) : answer);
    else reject(new NetRefusal());
  }
}

/** A broken message is logged and dropped; the next one is read as if nothing had been. */
function readable<T>(read: () => T, code?: number): T | undefined {
  try {
    return read();
  } catch (error) {
    if (!(error instanceof DecodeError)) throw error;
    NetLog.error(error.message, code ?? '');
    return undefined;
  }
}
