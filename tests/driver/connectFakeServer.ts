import { provideMessages } from '#framework/net/messageClasses';
import { NetRefusal } from '#framework/net/NetRefusal';
import { type Socket, SocketMgr } from '#framework/net/SocketMgr';
import { resetSingleton } from '#framework/singleton';
import { CmdCode } from '#protocol/codes';
import { FrameCodec, FrameKind } from '#protocol/FrameCodec';
import type { MessageBody } from '#protocol/message';
import { type Bc, type BcCode, CmdProto, type ReqCode, type Rsp } from '#protocol/pairs';

type Request<C extends ReqCode> = InstanceType<(typeof CmdProto.requests)[C][0]>;
type Answer<C extends ReqCode> = MessageBody<Rsp<C>>;
type Answering<C extends ReqCode> = (request: Request<C>) => Answer<C> | Promise<Answer<C>>;

/** Fake game server within this process. Encodes and decodes messages as on a real connection. */
export class FakeServer {
  /** Received requests in order, without heartbeats. */
  readonly asked: (readonly [code: ReqCode, request: object])[] = [];
  private readonly answers = new Map<ReqCode, Answering<any>>();
  private readonly codec = new FrameCodec();
  readonly socket: Socket = {
    binaryType: '',
    readyState: 1,
    onopen: null,
    onmessage: null,
    onerror: null,
    onclose: null,
    send: (data) => void this.receive(data),
    close: () => {},
  };

  /**
   * Sets the response to all further requests with this message code. `answer` can also be a function, sync or async,
   * which may refuse a request with `throw new NetRefusal(result, text)`.
   */
  answer<C extends ReqCode>(code: C, answer: Answer<C> | Answering<C>): void {
    this.answers.set(code, typeof answer === 'function' ? (answer as Answering<C>) : () => answer);
  }

  /** Returns all received requests with this message code. */
  askedFor<C extends ReqCode>(code: C): Request<C>[] {
    return this.asked.filter(([asked]) => asked === code).map(([, request]) => request as Request<C>);
  }

  tell<C extends BcCode>(code: C, body: MessageBody<Bc<C>>): void {
    const bytes = CmdProto.broadcasts[code].encode(body as never).finish();
    this.say(FrameKind.Broadcast, code, 0, bytes);
  }

  private async receive(data: Uint8Array): Promise<void> {
    const { code, sequence, body } = this.codec.decode(data);
    const [Asked, Answered] = CmdProto.requests[code as ReqCode];
    const request = Asked.decode(body);
    if (code !== CmdCode.HeartBeat) this.asked.push([code, request]);
    try {
      // If the test has set no response, send an empty one, as the local server does.
      const answer = await this.answers.get(code)?.(request);
      this.say(FrameKind.Response, code, sequence, Answered.encode((answer ?? {}) as never).finish());
    } catch (refusal) {
      if (!(refusal instanceof NetRefusal)) throw refusal;
      this.say(FrameKind.Refusal, code, sequence, this.codec.encodeRefusal(refusal));
    }
  }

  private say(kind: FrameKind, code: number, sequence: number, body: Uint8Array): void {
    this.socket.onmessage?.({ data: this.codec.encode({ kind, code, sequence, body }).buffer });
  }
}

/** Connects the client to a new fake server. Call this before registering proxies that need its broadcasts. */
export function connectFakeServer(): FakeServer {
  const server = new FakeServer();
  provideMessages(CmdProto);
  resetSingleton(SocketMgr);
  SocketMgr.it.createSocket = () => server.socket;
  void SocketMgr.it.connect('', 0);
  server.socket.onopen?.({});
  return server;
}
