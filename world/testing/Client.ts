import { createHash } from 'node:crypto';
import { WebSocket } from 'ws';
import { CmdCode } from '#protocol/codes';
import { FrameCodec, FrameKind } from '#protocol/FrameCodec';
import type { MessageBody } from '#protocol/message';
import type { CmdClientVO, CmdPlayerVO } from '#protocol/net';
import { type Bc, type BcCode, CmdProto, type ReqCode, type Rsp } from '#protocol/pairs';
import type { Request } from '../handlers';
import type { Player } from '../Player';
import type { World } from '../world';

export async function post(world: World, path: string, fields: object = {}, extraHeaders: object = {}): Promise<any> {
  const body = new URLSearchParams(Object.entries(fields).map(([key, value]) => [key, String(value)]));
  // Don't reuse the connection for later requests: when a test moves the clock by days, the server may close idle
  // connections.
  const headers = { connection: 'close', ...extraHeaders };
  const text = await (await fetch(world.url + path, { method: 'POST', body, headers })).text();
  return text ? JSON.parse(text) : undefined;
}

/** Registers the account if necessary, and logs in. */
export async function signIn(world: World, name: string) {
  const account = { userName: name, password: 'petals', userType: 1 };
  await post(world, 'bridge/user/register.do', account);
  const { token, openId } = await post(world, 'bridge/user/login.do', account);
  return { token: token as string, openId: openId as string, userType: 1 };
}

/** Connection to the game server for tests: sends requests and receives broadcasts, without the game's client. */
export class Client {
  player: CmdPlayerVO | null = null;
  readonly closed: Promise<unknown>;
  private readonly codec = new FrameCodec();
  private readonly waiting = new Map<string, { resolve(value: any): void; reject(reason: unknown): void }>();
  private sequence = 0;

  private constructor(
    readonly socket: WebSocket,
    readonly clientVO: MessageBody<CmdClientVO>,
  ) {
    this.closed = new Promise((resolve) => socket.on('close', resolve));
    socket.on('message', (data: Buffer) => this.receive(data));
  }

  static async login(world: World, name: string, { isNew = true, serverId = 128, headers = {} } = {}): Promise<Client> {
    const { token, openId, userType } = await signIn(world, name);
    const check = await post(world, 'login/check.do', { token, openId, userType });
    const socket = new WebSocket(world.url.replace('http', 'ws'), { headers });
    await new Promise((resolve, reject) => socket.once('open', resolve).once('error', reject));
    const { serverSign: sign, loginCheckTime } = check;
    const client = new Client(socket, { openId, userType: String(userType), sign, loginCheckTime, serverId });
    const { player } = await client.send(CmdCode.PlayerLogin, { clientVO: client.clientVO });
    if (isNew === !!player) throw new Error(`${name} ${isNew ? 'has a role already' : 'has no role'}`);
    client.player = player;
    return client;
  }

  /** Registers a new player. Returns the player's connection and the server's `Player`. */
  static async enter(world: World, name: string): Promise<readonly [Client, Player]> {
    const client = await Client.login(world, name);
    const { player } = await client.register();
    return [client, world.players.get(player!.playerId)!];
  }

  static paymentSign({ serverId, playerId, orderId }: Record<string, unknown>, key: string): string {
    const text = `serverId=${serverId}&playerId=${playerId}&orderId=${orderId}&gameAppKey=${key}`;
    return createHash('md5').update(text).digest('hex');
  }

  register(): Promise<Rsp<CmdCode.PlayerReg>> {
    return this.send(CmdCode.PlayerReg, { clientVO: this.clientVO, gender: 1 });
  }

  send<C extends ReqCode>(code: C, body: MessageBody<Request<C>> = {}): Promise<Rsp<C>> {
    const sequence = ++this.sequence;
    const bytes = CmdProto.requests[code][0].encode(body as never).finish();
    this.socket.send(this.codec.encode({ kind: FrameKind.Request, code, sequence, body: bytes }));
    return new Promise((resolve, reject) => this.waiting.set(`${sequence}`, { resolve, reject }));
  }

  /** Resolves to true if the server refuses the request. */
  refuses<C extends ReqCode>(code: C, body?: MessageBody<Request<C>>): Promise<boolean> {
    return this.send(code, body).then(
      () => false,
      () => true,
    );
  }

  /** Resolves to the next broadcast with this command code. */
  next<C extends BcCode>(code: C): Promise<Bc<C>> {
    return new Promise((resolve, reject) => this.waiting.set(`broadcast ${code}`, { resolve, reject }));
  }

  private receive(data: Buffer): void {
    const { kind, code, sequence, body } = this.codec.decode(data);
    const key = kind === FrameKind.Broadcast ? `broadcast ${code}` : `${sequence}`;
    const waiting = this.waiting.get(key);
    this.waiting.delete(key);
    if (kind === FrameKind.Refusal) waiting?.reject(this.codec.decodeRefusal(body));
    else if (kind === FrameKind.Response) waiting?.resolve(CmdProto.requests[code as ReqCode][1].decode(body));
    else waiting?.resolve(CmdProto.broadcasts[code as BcCode].decode(body));
  }
}
