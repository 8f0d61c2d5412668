import { NetLog } from '#framework/log/loggers';
import { SocketMgr } from '#framework/net/SocketMgr';
import { CmdCode } from '#protocol/codes';
import { FrameCodec, FrameKind } from '#protocol/FrameCodec';
import { type BcCode, CmdProto, type ReqCode } from '#protocol/pairs';

const codec = new FrameCodec();

/** Logs all messages between client and server to the browser's console. Only used during development. */
export function logMessages(): void {
  const { createSocket } = SocketMgr.it;
  SocketMgr.it.createSocket = (url) => {
    const socket = createSocket(url) as WebSocket;
    const send = socket.send.bind(socket);
    socket.send = (data: Uint8Array<ArrayBuffer>) => {
      log(data);
      send(data);
    };
    socket.addEventListener('message', ({ data }) => log(data));
    return socket;
  };
}

function log(data: ArrayBuffer | Uint8Array): void {
  const { kind, code, body } = codec.decode(data);
  if (code !== CmdCode.HeartBeat) NetLog.debug(FrameKind[kind], CmdCode[code], read(kind, code, body));
}

function read(kind: FrameKind, code: number, body: Uint8Array): object {
  if (kind === FrameKind.Refusal) return codec.decodeRefusal(body);
  if (kind === FrameKind.Broadcast) return CmdProto.broadcasts[code as BcCode].decode(body);
  return CmdProto.requests[code as ReqCode][kind === FrameKind.Request ? 0 : 1].decode(body);
}
