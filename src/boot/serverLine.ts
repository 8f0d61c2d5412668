import { type Socket, SocketMgr } from '#framework/net/SocketMgr';
import { type Frame, FrameCodec, FrameKind } from '#protocol/FrameCodec';
import type { MessageBody } from '#protocol/message';
import { type Bc, type BcCode, CmdProto, type ReqCode, type Rsp } from '#protocol/pairs';

const codec = new FrameCodec();
const simulatedResponses = new Map<number, object>();
let openSocket: Socket | null = null;

/** Intercepts the client's socket, so that the driver can simulate messages from the server. */
export function interceptSocket(): void {
  const { createSocket } = SocketMgr.it;
  SocketMgr.it.createSocket = (url) => {
    const socket = createSocket(url);
    const send = socket.send.bind(socket);
    socket.send = (data) => {
      const { code, sequence } = codec.decode(data);
      const answer = simulatedResponses.get(code);
      if (!answer) return send(data);
      simulatedResponses.delete(code);
      const body = CmdProto.requests[code as ReqCode][1].encode(answer).finish();
      queueMicrotask(() => deliver({ kind: FrameKind.Response, code, sequence, body }));
    };
    openSocket = socket;
    return socket;
  };
}

/** Content of a simulated message from the server: the response to request code `C`, or the broadcast with code `C`. */
export type ServerBody<C> = C extends ReqCode
  ? Partial<MessageBody<Rsp<C>>>
  : C extends BcCode
    ? Partial<MessageBody<Bc<C>>>
    : never;

/** Simulates a server message: a broadcast at once, or the response to the next request with this code. */
export function answerAsServer<C extends ReqCode | BcCode>(code: C, body: ServerBody<C>): void {
  if (code in CmdProto.requests) simulatedResponses.set(code, body);
  else
    deliver({
      kind: FrameKind.Broadcast,
      code,
      sequence: 0,
      body: CmdProto.broadcasts[code as BcCode].encode(body).finish(),
    });
}

function deliver(frame: Frame): void {
  openSocket?.onmessage?.({ data: codec.encode(frame).buffer });
}
