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
import { messages } from './messages';
import { NetRefusal } from './NetRefusal';

export enum ENetStatus {
  /** Not connected and not connecting. */
  Idle,
  Opening,
  Open,
  /** The connection was lost. The client reconnects and asks the server to resume the session. */
  Reopening,
}

/** Part of the `WebSocket` interface that is used here. Mini-game hosts have their own implementation. */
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

/** Response with the id of the tap that caused the request. Analytics report views that it opens under that tap. */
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
  /** Replaced by hosts that have no `WebSocket`. */
  createSocket = (url: string): Socket => new WebSocket(url);
  codec = new FrameCodec();

  private socket: Socket | null = null;
  private readonly turns = new MessageScheduler();
  private url = '';
  private sequence = 0;
  /** Requests without a response by sequence number, oldest first. Requests made during a reconnect also wait here. */
  private readonly unanswered = new Map<number, Request>();
  /** Sequence number of the latest broadcast. */
  private lastBroadcast = 0;
  /** Time of the latest message from the server. */
  private lastMessageAt = 0;
  private attemptsLeft = 0;
  private tapped: object | null = null;
  private isQuiet = false;
  /** True while the handlers of a broadcast run. The player didn't ask for views that they open. */
  isTelling = false;
  private readonly listeners = new Map<BcCode, readonly Listener[]>();

  /** Closes an existing connection first. Rejects with the socket's event if the new one can't be opened. */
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
   * Rejects requests that have waited for `age` milliseconds. Call this while the server responds to others: it has
   * lost these.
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

  /** Closes the connection and reconnects, even if the socket still counts as open. */
  loseLine(): void {
    this.dropSocket();
    this.onClosed();
  }

  /**
   * Reconnects if the server has sent nothing since a request of at least `OVERTIME_COUNT` ago. The busy overlay is
   * gone by then, and the player may repeat the request. If the server can't detect repeated requests, only missing
   * heartbeats cause a reconnect, which takes longer.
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
   * Checks the connection with a heartbeat while the player waits for a download, and reconnects if there is no
   * response.
   */
  probe(): void {
    if (this.netStatus !== ENetStatus.Open) return;
    this.send(CmdCode.HeartBeat).catch(() => {});
    clock.real.once(OVERTIME_COUNT, this, this.reconnectIfSilent);
  }

  /** Reports the requests that `send` makes synchronously under a tap on this control, for analytics. */
  tappedOn<T>(control: object | null, send: () => T): T {
    this.tapped = control;
    try {
      return send();
    } finally {
      this.tapped = null;
    }
  }

  /**
   * Sends requests without the busy overlay: those that `send` makes synchronously, and those that follow their
   * responses.
   */
  quietly<T>(send: () => T): T {
    const { isQuiet } = this;
    this.isQuiet = true;
    try {
      return send();
    } finally {
      this.isQuiet = isQuiet;
    }
  }

  /** `quiet` prevents the busy overlay. */
  send<C extends ReqCode>(code: C, body?: Req<C> | null, quiet = this.isQuiet): Promise<Answer<C>> {
    // Copy the body: the caller may send the same object again after another tap, which has its own id.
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

  /** Subscribes to a broadcast. Subscriptions survive reconnects; those of a destroyed node end. */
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

  /** Counts attempts, not time: a phone that was asleep still gets all of them. */
  private reopen(): void {
    if (this.attemptsLeft-- === 0) {
      this.giveUp();
      return;
    }
    // The connection is open, and the request to resume the session is waiting for its response.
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
    // A server may also push a message under the code of a response. Its sequence number is 0.
    if (frame.kind === FrameKind.Broadcast || frame.sequence === 0) this.onBroadcast(frame);
    else this.onAnswer(frame);
  }

  private onBroadcast({ code, sequence, body }: Frame): void {
    // After a reconnect the server repeats its latest broadcasts: skip those that have arrived before.
    if (sequence !== 0 && sequence <= this.lastBroadcast) return;
    if (sequence !== 0) this.lastBroadcast = sequence;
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
    if (this.unanswered.size === 0) clock.real.clear(this, this.reconnectIfSilent);
    this.turns.hold();
    const { code, asked, operationId, quiet, resolve, reject } = request;
    this.isQuiet = quiet;
    // Reset this in the next task, after the code that awaits the response: its requests are quiet, too.
    if (quiet)
      runInNextTask(() => {
        this.isQuiet = false;
      });
    if (operationId) AppFacade.it.sendNotification(VZNotifyName.SEND_BE_NET_REMOVE_CMD, { messageId: code });
    if (kind === FrameKind.Refusal) {
      const { result, text } = readable(() => this.codec.decodeRefusal(body), code) ?? new NetRefusal();
      // Reject before notifying, in case a view fails. The caller still runs last, because promises settle
      // asynchronously.
      reject(new NetRefusal(result, text));
      // When the server refuses to resume the session, `clearSession` shows the reason.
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

/** Returns undefined for a broken message and logs it, so that the connection goes on with the next one. */
function readable<T>(read: () => T, code?: number): T | undefined {
  try {
    return read();
  } catch (error) {
    if (!(error instanceof DecodeError)) throw error;
    NetLog.error(error.message, code ?? '');
    return undefined;
  }
}
