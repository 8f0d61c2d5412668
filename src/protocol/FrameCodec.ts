import { DecodeError, Reader, Writer } from './wire';

export enum FrameKind {
  Request,
  Response,
  Refusal,
  Broadcast,
}

/**
 * One message on the socket. Requests are numbered upwards, and a response or refusal carries the number of its request.
 * Broadcasts have numbers of their own, or 0. When a client takes a player's place back after its line broke, the server
 * says again what may have been lost; then the client repeats, under its old number, what still has no answer.
 */
export interface Frame {
  kind: FrameKind;
  code: number;
  sequence: number;
  body: Uint8Array;
}

/** The body of a refusal. */
export interface Refusal {
  result: number;
  text: string;
}

const HEADER = 9;
const MAX_FRAME = 8 * 1024 * 1024;

/**
 * How messages are framed on the socket: kind (u8), command code (u32), sequence (u32), both big-endian, then the body.
 * A game server that frames differently needs another class of this shape, and nothing else.
 */
export class FrameCodec {
  /** The server does nothing twice that is asked twice under one number. Otherwise a lost answer counts as refused. */
  readonly knowsRepeats: boolean = true;

  encode({ kind, code, sequence, body }: Frame): Uint8Array<ArrayBuffer> {
    const bytes = new Uint8Array(HEADER + body.length);
    const view = new DataView(bytes.buffer);
    view.setUint8(0, kind);
    view.setUint32(1, code);
    view.setUint32(5, sequence);
    bytes.set(body, HEADER);
    return bytes;
  }

  decode(data: ArrayBuffer | Uint8Array): Frame {
    const bytes = data instanceof Uint8Array ? data : new Uint8Array(data);
    if (bytes.length < HEADER || bytes.length > MAX_FRAME) throw new DecodeError(`frame of ${bytes.length} bytes`);
    const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
    const kind = view.getUint8(0);
    if (kind > FrameKind.Broadcast) throw new DecodeError(`unknown kind of frame ${kind}`);
    return { kind, code: view.getUint32(1), sequence: view.getUint32(5), body: bytes.subarray(HEADER) };
  }

  encodeRefusal({ result, text }: Refusal): Uint8Array {
    const writer = new Writer();
    writer.text(text);
    const message = writer.finish();
    const bytes = new Uint8Array(4 + message.length);
    new DataView(bytes.buffer).setInt32(0, result);
    bytes.set(message, 4);
    return bytes;
  }

  decodeRefusal(body: Uint8Array): Refusal {
    if (body.length < 4) throw new DecodeError('refusal is cut short');
    const result = new DataView(body.buffer, body.byteOffset, body.byteLength).getInt32(0);
    return { result, text: new Reader(body.subarray(4)).text(body.length - 4) };
  }
}
