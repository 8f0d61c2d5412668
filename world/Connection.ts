import type { WebSocket } from 'ws';
import { CmdCode } from '#protocol/codes';
import { type Frame, FrameCodec, FrameKind } from '#protocol/FrameCodec';
import { CmdProto, type ReqCode } from '#protocol/pairs';
import { DecodeError } from '#protocol/wire';
import { REFUSAL_CODE, Refusal } from './handlers';
import { loginHandlers } from './logins';
import type { Player } from './Player';
import { Session } from './Session';
import type { World } from './world';

/** Maximum size of a request in bytes. The client sends a few thousand at most; more would delay other players. */
export const MAX_REQUEST_BYTES = 1 << 17;
/** Maximum number of bytes that may wait for a slow client. Beyond that the connection is closed, to save memory. */
const MAX_UNSENT_BYTES = 1 << 23;
/** WebSocket close code of a connection that was lost without a closing handshake. */
const ABNORMAL_CLOSURE = 1006;
/**
 * How long a player still counts as online after losing the connection, in milliseconds. Clients try to reconnect for a
 * minute.
 */
const RECONNECT_GRACE = 120_000;

/** WebSocket connection of one client. Requests are answered in the order in which they arrive. */
export class Connection {
  private player: Player | undefined;
  private readonly codec = new FrameCodec();

  constructor(
    readonly world: World,
    private readonly socket: WebSocket,
    /**
     * Whether the client connected through a reverse proxy. Such a client may be anyone on the internet, so it gets no
     * game-master commands.
     */
    readonly isForwarded = false,
  ) {
    socket.on('message', (data: Buffer) => this.receive(data));
    socket.on('close', (code) => this.leave(code === ABNORMAL_CLOSURE ? RECONNECT_GRACE : 0));
    socket.on('error', () => socket.terminate());
  }

  send(frame: Frame): void {
    const { socket } = this;
    if (socket.bufferedAmount > MAX_UNSENT_BYTES) socket.terminate();
    if (socket.readyState === socket.OPEN) socket.send(this.codec.encode(frame));
  }

  close(): void {
    this.socket.close();
  }

  /** Starts a new session after a login. An older client of the same player is notified and disconnected. */
  enter(player: Player): Session {
    this.endPreviousSession(player);
    if (player.connection !== this) {
      player.tell(CmdCode.PlayerKick, { type: 0 });
      player.connection?.close();
    }
    player.visit = undefined;
    this.world.events.emit('entered', player);
    this.player = player;
    player.visit = new Session(this);
    return player.visit;
  }

  /** Continues the player's session after a reconnect. Closes the old socket, which may still seem to be open. */
  resume(player: Player): void {
    this.endPreviousSession(player);
    if (player.connection !== this) player.connection?.close();
    this.player = player;
    player.visit?.resume(this);
  }

  /**
   * Detaches this connection from the player's session, so that a reconnect can resume it. The player still counts as
   * online for `patience` milliseconds.
   */
  leave(patience = 0): void {
    const { player, world } = this;
    if (!player?.visit || player.connection !== this) return;
    player.visit.connection = undefined;
    player.visit.expectedUntil = world.clock.now() + patience;
    player.record.offlineTime = world.clock.now();
    world.store.changed();
  }

  /**
   * Ends the session of another player who logged in on this connection before: a client can play only one character at
   * a time.
   */
  private endPreviousSession(next: Player): void {
    const { player } = this;
    if (!player || player === next || player.connection !== this) return;
    this.leave();
    player.visit = undefined;
  }

  private receive(data: Buffer): void {
    let request: Frame;
    try {
      request = this.codec.decode(data);
    } catch {
      this.socket.terminate();
      return;
    }
    const visit = this.player?.connection === this ? this.player.visit : undefined;
    if (!visit || request.code in loginHandlers) this.send(this.answer(request));
    else visit.say(this.answer(request, visit));
  }

  private answer({ code, sequence, body }: Frame, visit?: Session): Frame {
    try {
      if (visit?.wasAsked(sequence)) throw new Refusal('这件事在断线之前已经办过了');
      return { kind: FrameKind.Response, code, sequence, body: this.handle(code as ReqCode, body) };
    } catch (error) {
      const refusal = error instanceof Refusal ? error : new Refusal('服务器开小差了，请稍后再试');
      // Don't log malformed requests: anyone can send them, and the log could fill the disk.
      if (refusal !== error && !(error instanceof DecodeError))
        console.error(`world: the request ${CmdCode[code] ?? code} failed`, error);
      const { code: result, message: text } = refusal;
      return { kind: FrameKind.Refusal, code, sequence, body: this.codec.encodeRefusal({ result, text }) };
    }
  }

  private handle(code: ReqCode, body: Uint8Array): Uint8Array {
    const pair = CmdProto.requests[code];
    // An unknown command code is answered with an empty message, which decodes to default values.
    if (!pair) return new Uint8Array();
    const request = pair[0].decode(body);
    const login = loginHandlers[code];
    if (login) return pair[1].encode(login(this, request as never) as never).finish();
    const { player } = this;
    if (player?.connection !== this) throw new Refusal('请先登录', REFUSAL_CODE.notLoggedIn);
    this.world.events.emit('asked', player);
    const answer = this.world.handlerOf(code)?.(player, request as never);
    this.world.store.changed();
    return pair[1].encode(answer as never).finish();
  }
}
