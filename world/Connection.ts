import type { WebSocket } from 'ws';
import { CmdCode } from '#protocol/codes';
import { type Frame, FrameCodec, FrameKind } from '#protocol/FrameCodec';
import type { Body } from '#protocol/message';
import { type Bc, type BcCode, CmdProto, type ReqCode } from '#protocol/pairs';
import { RESULT, Refusal } from './handlers';
import { logins } from './logins';
import type { Player } from './Player';
import type { World } from './world';

export const MAX_FRAME = 1 << 20;

/** One client's socket. Requests are answered in the order in which they came. */
export class Connection {
  player: Player | undefined;
  private readonly codec = new FrameCodec();
  private queue: Promise<void> = Promise.resolve();

  constructor(
    readonly world: World,
    private readonly socket: WebSocket,
  ) {
    socket.on('message', (data: Buffer) => {
      this.queue = this.queue.then(() => this.receive(data));
    });
    socket.on('close', () => this.leave());
    socket.on('error', () => socket.terminate());
  }

  tell<C extends BcCode>(code: C, body: Body<Bc<C>>): void {
    this.send(FrameKind.Broadcast, code, 0, CmdProto.broadcasts[code].encode(body as never).finish());
  }

  close(): void {
    this.socket.close();
  }

  /** Makes this the player's one connection; an older one is told that it was replaced. */
  enter(player: Player): void {
    const older = player.connection;
    if (older && older !== this) {
      older.tell(CmdCode.PlayerKick, { type: 0 });
      older.close();
    }
    player.connection = undefined;
    this.world.events.emit('entered', player);
    this.player = player;
    player.connection = this;
  }

  /** The player is gone, whatever becomes of the socket. */
  leave(): void {
    const { player } = this;
    if (player?.connection !== this) return;
    player.connection = undefined;
    player.record.offlineTime = this.world.clock.now();
    this.world.store.changed();
    this.world.events.emit('left', player);
  }

  private async receive(data: Buffer): Promise<void> {
    let frame: Frame;
    try {
      frame = this.codec.decode(data);
    } catch {
      this.socket.terminate();
      return;
    }
    const { code, sequence } = frame;
    try {
      const answer = await this.answer(code as ReqCode, frame.body);
      this.send(FrameKind.Response, code, sequence, answer);
    } catch (error) {
      const refusal = error instanceof Refusal ? error : new Refusal('服务器开小差了，请稍后再试');
      if (refusal !== error) console.error(`world: ${CmdCode[code] ?? code} failed`, error);
      this.send(
        FrameKind.Refusal,
        code,
        sequence,
        this.codec.encodeRefusal({ result: refusal.code, text: refusal.message }),
      );
    }
  }

  private async answer(code: ReqCode, body: Uint8Array): Promise<Uint8Array> {
    const pair = CmdProto.requests[code];
    // A code that this world does not know is answered with an empty message, which reads as defaults.
    if (!pair) return new Uint8Array();
    const request = pair[0].decode(body);
    const login = logins[code];
    if (login) return pair[1].encode(login(this, request as never) as never).finish();
    const { player } = this;
    if (player?.connection !== this) throw new Refusal('请先登录', RESULT.notLoggedIn);
    this.world.events.emit('asked', player);
    const answer = await this.world.handlerOf(code)?.(player, request as never);
    this.world.store.changed();
    return pair[1].encode(answer as never).finish();
  }

  private send(kind: FrameKind, code: number, sequence: number, body: Uint8Array): void {
    if (this.socket.readyState === this.socket.OPEN)
      this.socket.send(this.codec.encode({ kind, code, sequence, body }));
  }
}
