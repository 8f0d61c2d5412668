import type { WebSocket } from 'ws';
import { CmdCode } from '#protocol/codes';
import { type Frame, FrameCodec, FrameKind } from '#protocol/FrameCodec';
import { CmdProto, type ReqCode } from '#protocol/pairs';
import { RESULT, Refusal } from './handlers';
import { logins } from './logins';
import type { Player } from './Player';
import { Session } from './Session';
import type { World } from './world';

/** A client's longest requests take some thousand bytes, and the longer one is, the longer all others may wait. */
export const MAX_FRAME = 1 << 17;
/** What may wait for a slow phone. Who asks and never listens would fill the world's memory. */
const MOST_UNHEARD = 1 << 23;
/** The socket's code for a line that broke: nobody said goodbye. */
const BROKEN = 1006;
/** Clients try for a minute to come back. */
const PATIENCE = 120_000;

/** One client's socket. Requests are answered in the order in which they came. */
export class Connection {
  private player: Player | undefined;
  private readonly codec = new FrameCodec();

  constructor(
    readonly world: World,
    private readonly socket: WebSocket,
    /** She came through a server in front of this world, as anybody can. */
    readonly isForwarded = false,
  ) {
    socket.on('message', (data: Buffer) => this.receive(data));
    socket.on('close', (code) => this.leave(code === BROKEN ? PATIENCE : 0));
    socket.on('error', () => socket.terminate());
  }

  send(frame: Frame): void {
    const { socket } = this;
    if (socket.bufferedAmount > MOST_UNHEARD) socket.terminate();
    if (socket.readyState === socket.OPEN) socket.send(this.codec.encode(frame));
  }

  close(): void {
    this.socket.close();
  }

  /** A login: the player's older connection is told that it was replaced. */
  enter(player: Player): Session {
    this.sendHome(player);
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

  /** Takes the player's place back. Nobody else may have noticed that her line broke. */
  resume(player: Player): void {
    this.sendHome(player);
    if (player.connection !== this) player.connection?.close();
    this.player = player;
    player.visit?.resume(this);
  }

  /** The line is gone. The player can take her place back, and is expected to for so long. */
  leave(patience = 0): void {
    const { player, world } = this;
    if (!player?.visit || player.connection !== this) return;
    player.visit.connection = undefined;
    player.visit.expectedUntil = world.clock.now() + patience;
    player.record.offlineTime = world.clock.now();
    world.store.changed();
  }

  /** One client plays one role: the one before leaves for good. */
  private sendHome(next: Player): void {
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
    if (!visit || request.code in logins) this.send(this.answer(request));
    else visit.say(this.answer(request, visit));
  }

  private answer({ code, sequence, body }: Frame, visit?: Session): Frame {
    try {
      if (visit?.wasAsked(sequence)) throw new Refusal('这件事在断线之前已经办过了');
      return { kind: FrameKind.Response, code, sequence, body: this.handle(code as ReqCode, body) };
    } catch (error) {
      const refusal = error instanceof Refusal ? error : new Refusal('服务器开小差了，请稍后再试');
      if (refusal !== error) console.error(`world: ${CmdCode[code] ?? code} failed`, error);
      const { code: result, message: text } = refusal;
      return { kind: FrameKind.Refusal, code, sequence, body: this.codec.encodeRefusal({ result, text }) };
    }
  }

  private handle(code: ReqCode, body: Uint8Array): Uint8Array {
    const pair = CmdProto.requests[code];
    // A code that this world does not know is answered with an empty message, which reads as defaults.
    if (!pair) return new Uint8Array();
    const request = pair[0].decode(body);
    const login = logins[code];
    if (login) return pair[1].encode(login(this, request as never) as never).finish();
    const { player } = this;
    if (player?.connection !== this) throw new Refusal('请先登录', RESULT.notLoggedIn);
    this.world.events.emit('asked', player);
    const answer = this.world.handlerOf(code)?.(player, request as never);
    this.world.store.changed();
    return pair[1].encode(answer as never).finish();
  }
}
