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
import { MessageScheduler, runInNextTask } from './MessageScheduler';
import { messageClasses } from './messageClasses';
import { NetRefusal } from './NetRefusal';

export enum ENetStatus {
  /** Not connected and not connecting. */
  Idle,
  Opening,
  Open,
  /** The connection was lost. The client reconnects and asks the server to resume the session. */
  Reopening,
}

/** Members of the `WebSocket` interface that the client uses. Mini-game hosts provide their own implementation. */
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

/** Server's response to a request. For analytics, `operationId` identifies the tap that caused the request. */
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

/** Connection to the game server: sends requests, receives responses and broadcasts. */
export class SocketMgr {
  static get it(): SocketMgr {
    return singleton(this);
  }

  netStatus = ENetStatus.Idle;
  /** Creates a socket for the URL. Hosts that have no `WebSocket` replace this function. */
  createSocket = (url: string): Socket => new WebSocket(url);
  codec = new FrameCodec();

  private socket: Socket | null = null;
  private readonly scheduler = new MessageScheduler();
  private url = '';
  private sequence = 0;
  /**
   * Requests that wait for a response, by sequence number, oldest first. Requests that are made during a reconnect are
   * added, too, and sent later.
   */
  private readonly unanswered = new Map<number, Request>();
  /** Sequence number of the latest broadcast. */
  private lastBroadcast = 0;
  /** Time of the latest message from the server, or of a later reconnect. */
  private lastMessageAt = 0;
  private attemptsLeft = 0;
  private tapped: object | null = null;
  private isQuiet = false;
  /** True while the handlers of a broadcast run. Views that open during this time were not requested by the player. */
  isTelling = false;
  private readonly listeners = new Map<BcCode, readonly Listener[]>();

  /**
   * Connects to a game server, after closing the existing connection. Rejects with the socket's event if the connection
   * fails.
   */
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
    this.lastBroadcast = 0;
    clock.real.clearAll(this);
    this.dropSocket();
    this.forgetRequests();
  }

  /** Rejects all open requests, for example at logout. */
  forgetRequests(): void {
    this.refuse([...this.unanswered.values()]);
  }

  /**
   * Rejects requests that have waited for at least `age` milliseconds. Call this only after the server has responded to
   * a newer request, which proves that the older ones are lost.
   */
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

  /** Drops the current connection and reconnects, even if the socket still reports that it is open. */
  loseLine(): void {
    this.dropSocket();
    this.onClosed();
  }

  /**
   * Reconnects if the server has sent nothing for `OVERTIME_COUNT` milliseconds after a request. Does nothing if the
   * server can't detect repeated requests: only missing heartbeats cause a reconnect then.
   */
  private reconnectIfSilent(): void {
    if (this.netStatus !== ENetStatus.Open || !this.codec.knowsRepeats) return;
    const askedBy = clock.real.now - OVERTIME_COUNT;
    const isSilent = [...this.unanswered.values()].some(
      ({ sentAt }) => sentAt >= this.lastMessageAt && sentAt <= askedBy,
    );
    if (isSilent) this.loseLine();
  }

  /**
   * Checks the connection while the player waits for a download: sends a heartbeat, and reconnects if the server
   * doesn't respond.
   */
  probe(): void {
    if (this.netStatus !== ENetStatus.Open) return;
    this.send(CmdCode.HeartBeat).catch(() => {});
    clock.real.once(OVERTIME_COUNT, this, this.reconnectIfSilent);
  }

  /**
   * Calls `send`, and records for analytics that a tap on `control` caused its requests. Requests that `send` makes
   * after an `await` aren't included.
   */
  tappedOn<T>(control: object | null, send: () => T): T {
    this.tapped = control;
    try {
      return send();
    } finally {
      this.tapped = null;
    }
  }

  /** Calls `send` without showing the busy overlay, not even for requests that follow directly after a response. */
  quietly<T>(send: () => T): T {
    const { isQuiet } = this;
    this.isQuiet = true;
    try {
      return send();
    } finally {
      this.isQuiet = isQuiet;
    }
  }

  /** Sends a request and resolves with the server's response. If `quiet` is true, the busy overlay isn't shown. */
  send<C extends ReqCode>(code: C, body?: Req<C> | null, quiet = this.isQuiet): Promise<Answer<C>> {
    // Copy the body: a handler of this notification adds `operationId`, and the caller may use its object again.
    const req: Req<C> & { operationId?: string } = { ...body! };
    AppFacade.it.sendNotification(VZNotifyName.SEND_BE_NET_ADD_CMD, { cmdCode: code, req, target: this.tapped });
    const bytes = messageClasses()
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
    clock.real.once(OVERTIME_COUNT, this, this.reconnectIfSilent);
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

  /** Subscribes to a broadcast. The subscription survives reconnects, and ends when `target` is destroyed. */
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
      this.scheduler.take(() => {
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

  /**
   * Starts the next attempt to reconnect, or gives up after the last one. The limit is a number of attempts instead of
   * a time, so that a phone that was asleep still gets all attempts.
   */
  private reopen(): void {
    if (this.attemptsLeft-- === 0) {
      this.giveUp();
      return;
    }
    // Don't connect again while the request to resume the session is waiting for its response, unless the server has
    // been silent for too long.
    const isSilent = clock.real.now - this.lastMessageAt >= OVERTIME_COUNT;
    if (this.socket?.readyState === OPEN && !isSilent) return;
    this.loseLine();
    this.open(
      () => void this.restore(),
      () => {},
    );
  }

  private async restore(): Promise<void> {
    const { socket } = this;
    this.lastMessageAt = clock.real.now;
    try {
      await gameHooks.reconnectPlayer();
    } catch (reason) {
      if (!(reason instanceof NetRefusal)) throw reason;
      // Result 0 means that the connection failed again: the next attempt follows.
      if (reason.result !== 0) this.giveUp(reason.text);
      else if (this.socket === socket) this.loseLine();
      return;
    }
    if (this.socket !== socket || socket?.readyState !== OPEN) return;
    clock.real.clearAll(this);
    this.netStatus = ENetStatus.Open;
    // Resend under the old sequence numbers, so that the server doesn't execute a request twice.
    for (const request of this.unanswered.values()) this.write(request);
    AppFacade.it.sendNotification(NotifyName.SOCKET_RECONNECT_SUC);
  }

  private giveUp(reason?: string): void {
    this.disconnect();
    AppFacade.it.sendNotification(NotifyName.SOCKET_RECONNECT_FAIL);
    gameHooks.clearSession(reason);
  }

  private receive(data: ArrayBuffer): void {
    this.lastMessageAt = clock.real.now;
    const frame = readable(() => this.codec.decode(data));
    if (!frame) return;
    // Sequence number 0 means that the client didn't request this message: handle it like a broadcast.
    if (frame.kind === FrameKind.Broadcast || frame.sequence === 0) this.onBroadcast(frame);
    else this.onAnswer(frame);
  }

  private onBroadcast({ code, sequence, body }: Frame): void {
    // After a reconnect the server repeats its latest broadcasts: skip those that have arrived before.
    if (sequence !== 0 && sequence <= this.lastBroadcast) return;
    if (sequence !== 0) this.lastBroadcast = sequence;
    const listeners = this.listenersOf(code as BcCode);
    if (listeners.length === 0) return;
    const message = readable(() => messageClasses().broadcasts[code as BcCode].decode(body), code);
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
    if (this.unanswered.size === 0) clock.real.clear(this, this.reconnectIfSilent);
    this.scheduler.hold();
    const { code, asked, operationId, quiet, resolve, reject } = request;
    this.isQuiet = quiet;
    // Keep `isQuiet` until the next task: requests by the code that awaits this response must be quiet, too.
    if (quiet)
      runInNextTask(() => {
        this.isQuiet = false;
      });
    if (operationId) AppFacade.it.sendNotification(VZNotifyName.SEND_BE_NET_REMOVE_CMD, { messageId: code });
    if (kind === FrameKind.Refusal) {
      const { result, text } = readable(() => this.codec.decodeRefusal(body), code) ?? new NetRefusal();
      // Reject before sending the notification, in case one of its handlers fails. The caller's code still runs after
      // the handlers, because promises settle asynchronously.
      reject(new NetRefusal(result, text));
      // When the server refuses to resume the session, `clearSession` shows the reason.
      if (result === 0 || code === CmdCode.PlayerReconnect) return;
      AppFacade.it.sendNotification(VZNotifyName.NetError, result, text);
      AppFacade.it.refused.tell(String(code), asked);
      return;
    }
    const answer = readable(() => messageClasses().requests[code][1].decode(body), code);
    if (answer) resolve(operationId ? Object.assign(answer, { operationId }) : answer);
    else reject(new NetRefusal());
  }
}

/**
 * Returns the result of `read`. If the message is broken, logs the error and returns undefined, so that later messages
 * can still be handled.
 */
function readable<T>(read: () => T, code?: number): T | undefined {
  try {
    return read();
  } catch (error) {
    if (!(error instanceof DecodeError)) throw error;
    NetLog.error(error.message, code ?? '');
    return undefined;
  }
}
