/** 64-bit integer: a number if that is exact, otherwise a bigint. */
export type Int64 = number | bigint;

const TWO32 = 4294967296;

/** Encodes values as the bytes of a network message. */
export class MessageWriter {
  private bytes = new Uint8Array(128);
  private view = new DataView(this.bytes.buffer);
  private at = 0;

  private reserve(count: number): void {
    const need = this.at + count;
    if (need <= this.bytes.length) return;
    const grown = new Uint8Array(Math.max(need, this.bytes.length * 2));
    grown.set(this.bytes);
    this.bytes = grown;
    this.view = new DataView(grown.buffer);
  }

  /** Writes a varint, given as two unsigned 32-bit halves. */
  private varint(low: number, high: number): void {
    this.reserve(10);
    while (high !== 0 || low > 127) {
      this.bytes[this.at++] = (low & 127) | 128;
      low = ((low >>> 7) | (high << 25)) >>> 0;
      high >>>= 7;
    }
    this.bytes[this.at++] = low;
  }

  uint32(value: number): void {
    this.varint(value >>> 0, 0);
  }

  int32(value: number): void {
    value |= 0;
    this.varint(value >>> 0, value < 0 ? 0xffffffff : 0);
  }

  int64(value: Int64): void {
    if (typeof value === 'number' && Number.isSafeInteger(value)) {
      const high = Math.floor(value / TWO32);
      this.varint((value - high * TWO32) >>> 0, high >>> 0);
      return;
    }
    const bits = BigInt.asUintN(64, typeof value === 'number' ? BigInt(Math.trunc(value)) : value);
    this.varint(Number(bits & 0xffffffffn), Number(bits >> 32n));
  }

  double(value: number): void {
    this.reserve(8);
    this.view.setFloat64(this.at, value, true);
    this.at += 8;
  }

  float(value: number): void {
    this.reserve(4);
    this.view.setFloat32(this.at, value, true);
    this.at += 4;
  }

  string(value: string): void {
    this.block(() => this.text(value));
  }

  /** Writes UTF-8 bytes without their length. A lone surrogate becomes U+FFFD. */
  text(value: string): void {
    this.reserve(value.length * 3);
    const { bytes } = this;
    let { at } = this;
    for (let i = 0; i < value.length; i++) {
      let code = value.charCodeAt(i);
      if (code < 0x80) {
        bytes[at++] = code;
        continue;
      }
      if (code < 0x800) {
        bytes[at++] = (code >> 6) | 0xc0;
      } else {
        if (code >= 0xd800 && code < 0xe000) {
          const next = value.charCodeAt(i + 1);
          if (code < 0xdc00 && next >= 0xdc00 && next < 0xe000) {
            i++;
            code = 0x10000 + ((code & 0x3ff) << 10) + (next & 0x3ff);
            bytes[at++] = (code >> 18) | 0xf0;
            bytes[at++] = ((code >> 12) & 0x3f) | 0x80;
            bytes[at++] = ((code >> 6) & 0x3f) | 0x80;
            bytes[at++] = (code & 0x3f) | 0x80;
            continue;
          }
          code = 0xfffd;
        }
        bytes[at++] = (code >> 12) | 0xe0;
        bytes[at++] = ((code >> 6) & 0x3f) | 0x80;
      }
      bytes[at++] = (code & 0x3f) | 0x80;
    }
    this.at = at;
  }

  /** Runs `body` and inserts the byte length of its output in front of it. */
  block(body: () => void): void {
    this.reserve(1);
    const start = this.at++;
    body();
    const length = this.at - start - 1;
    if (length > 127) {
      let extra = 0;
      for (let rest = length >>> 7; rest > 0; rest >>>= 7) extra++;
      this.reserve(extra);
      this.bytes.copyWithin(start + 1 + extra, start + 1, this.at);
      const end = this.at + extra;
      this.at = start;
      this.uint32(length);
      this.at = end;
    } else {
      this.bytes[start] = length;
    }
  }

  finish(): Uint8Array {
    return this.bytes.slice(0, this.at);
  }
}

/** Thrown for any malformed message or frame. */
export class DecodeError extends Error {
  override readonly name = 'DecodeError';
}

/**
 * Texts with more bytes are decoded by `TextDecoder`. For short texts, calling it takes longer than decoding them here.
 */
const LONG_TEXT = 256;
const decoder = new TextDecoder('utf-8', { ignoreBOM: true });

/** Maximum depth of nested messages and skipped groups. */
const MAX_DEPTH = 100;

/** Decodes values from the bytes of a network message. */
export class MessageReader {
  at = 0;
  private depth = 0;
  private readonly view: DataView;

  constructor(
    readonly bytes: Uint8Array,
    public end = bytes.length,
  ) {
    this.view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  }

  private low = 0;
  private high = 0;

  private advance(count: number): number {
    const { at } = this;
    if (count > this.end - at) throw new DecodeError('message is truncated');
    this.at = at + count;
    return at;
  }

  private increaseDepth(): void {
    if (++this.depth > MAX_DEPTH) throw new DecodeError('message is nested too deeply');
  }

  /** Limits reading to the next `length` bytes. Returns the previous end, which `leave` restores. */
  enter(length: number): number {
    const { at, end } = this;
    if (length > end - at) throw new DecodeError('message is truncated');
    this.increaseDepth();
    this.end = at + length;
    return end;
  }

  leave(end: number): void {
    this.depth--;
    this.end = end;
  }

  private varint(): void {
    const { bytes, end } = this;
    let { at } = this;
    let low = 0;
    let high = 0;
    for (let shift = 0; at < end && shift < 70; shift += 7) {
      const byte = bytes[at++]!;
      const bits = byte & 127;
      if (shift < 28) low |= bits << shift;
      else if (shift > 28) high |= bits << (shift - 32);
      else {
        low |= bits << 28;
        high = bits >> 4;
      }
      if (byte < 128) {
        this.at = at;
        this.low = low >>> 0;
        this.high = high >>> 0;
        return;
      }
    }
    throw new DecodeError('varint is truncated or too long');
  }

  uint32(): number {
    const byte = this.bytes[this.at]!;
    if (byte < 128 && this.at < this.end) {
      this.at++;
      return byte;
    }
    this.varint();
    return this.low;
  }

  int32(): number {
    return this.uint32() | 0;
  }

  bool(): boolean {
    this.varint();
    return this.low !== 0 || this.high !== 0;
  }

  int64(): Int64 {
    this.varint();
    const value = (this.high | 0) * TWO32 + this.low;
    if (Number.isSafeInteger(value)) return value;
    return BigInt.asIntN(64, (BigInt(this.high) << 32n) | BigInt(this.low));
  }

  double(): number {
    return this.view.getFloat64(this.advance(8), true);
  }

  float(): number {
    return this.view.getFloat32(this.advance(4), true);
  }

  string(): string {
    return this.text(this.uint32());
  }

  text(length: number): string {
    let at = this.advance(length);
    const { bytes } = this;
    const end = at + length;
    if (length > LONG_TEXT) return decoder.decode(bytes.subarray(at, end));
    let text = '';
    while (at < end) {
      let code = bytes[at++]!;
      if (code < 0x80) {
        text += String.fromCharCode(code);
        continue;
      }
      const more = code < 0xe0 ? 1 : code < 0xf0 ? 2 : 3;
      code &= 0x3f >> more;
      for (let i = 0; i < more; i++) code = (code << 6) | (bytes[at++]! & 0x3f);
      text += at > end || code > 0x10ffff ? '\ufffd' : String.fromCodePoint(code);
    }
    return text;
  }

  skip(wire: number): void {
    if (wire === 0) this.varint();
    else if (wire === 1) this.advance(8);
    else if (wire === 2) this.advance(this.uint32());
    else if (wire === 5) this.advance(4);
    else if (wire === 3) {
      this.increaseDepth();
      for (let key = this.uint32(); (key & 7) !== 4; key = this.uint32()) this.skip(key & 7);
      this.depth--;
    } else throw new DecodeError(`unknown wire type ${wire}`);
  }
}
