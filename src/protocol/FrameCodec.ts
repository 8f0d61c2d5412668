import { DecodeError, MessageReader, MessageWriter } from './wire';

export enum FrameKind {
  Request,
  Response,
  Refusal,
  Broadcast,
}

/** Message on the socket. A response or refusal has the `sequence` of its request. Broadcasts have their own, or 0. */
export interface Frame {
  kind: FrameKind;
  code: number;
  sequence: number;
  body: Uint8Array;
}

/** Body of a refusal: the result code, and the server's text for the player. */
export interface Refusal {
  result: number;
  text: string;
}

const HEADER_BYTES = 9;
const MAX_FRAME_BYTES = 8 * 1024 * 1024;

/** Encodes messages for the socket: kind (u8), code (u32) and sequence number (u32), big-endian, then the body. */
export class FrameCodec {
  /**
   * Whether the server recognizes a repeated request by its sequence number and doesn't execute it twice. If not, all
   * unanswered requests are rejected when the connection is lost.
   */
  readonly knowsRepeats: boolean = true;

  encode({ kind, code, sequence, body }: Frame): Uint8Array<ArrayBuffer> {
    const bytes = new Uint8Array(HEADER_BYTES + body.length);
    const view = new DataView(bytes.buffer);
    view.setUint8(0, kind);
    view.setUint32(1, code);
    view.setUint32(5, sequence);
    bytes.set(body, HEADER_BYTES);
    return bytes;
  }

  decode(data: ArrayBuffer | Uint8Array): Frame {
    const bytes = data instanceof Uint8Array ? data : new Uint8Array(data);
    if (bytes.length < HEADER_BYTES || bytes.length > MAX_FRAME_BYTES)
      throw new DecodeError(`invalid frame length: ${bytes.length} bytes`);
    const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
    const kind = view.getUint8(0);
    if (kind > FrameKind.Broadcast) throw new DecodeError(`unknown frame type ${kind}`);
    return { kind, code: view.getUint32(1), sequence: view.getUint32(5), body: bytes.subarray(HEADER_BYTES) };
  }

  encodeRefusal({ result, text }: Refusal): Uint8Array {
    const writer = new MessageWriter();
    writer.text(text);
    const message = writer.finish();
    const bytes = new Uint8Array(4 + message.length);
    new DataView(bytes.buffer).setInt32(0, result);
    bytes.set(message, 4);
    return bytes;
  }

  decodeRefusal(body: Uint8Array): Refusal {
    if (body.length < 4) throw new DecodeError('refusal is truncated');
    const result = new DataView(body.buffer, body.byteOffset, body.byteLength).getInt32(0);
    return { result, text: new MessageReader(body.subarray(4)).text(body.length - 4) };
  }
}
