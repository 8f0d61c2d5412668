import { randomUUID } from 'node:crypto';
import { type Frame, FrameKind } from '#protocol/FrameCodec';
import type { Connection } from './Connection';

/** The latest messages that are kept for somebody whose line breaks; what is older she finds when she asks anew. */
const KEPT = 300;
/** And of these so many bytes. A login takes a quarter of a million; who asked for the longest answers would fill the memory. */
const MOST_BYTES = 2_000_000;

/** After a crash this may lag behind what she heard last. */
const UNSAVED = 1000;

/** As much of a visit as outlives the world that she came to. */
export interface SessionRecord {
  /** With it she takes her place back. */
  readonly id: string;
  news: number;
  asked: number;
}

/** What a player was told since her login, so that a broken line neither loses anything nor lets it happen twice. */
export class Session {
  /** While her line is broken she still counts as here for a while. */
  expectedUntil = 0;
  private readonly said: Frame[] = [];
  private bytes = 0;

  /** No connection while the line is broken. */
  constructor(
    public connection: Connection | undefined,
    readonly record: SessionRecord = { id: randomUUID(), news: 0, asked: 0 },
  ) {}

  /** Of somebody who was here when the world ended. */
  static found(record: SessionRecord): Session {
    record.news += UNSAVED;
    return new Session(undefined, record);
  }

  get id(): string {
    return this.record.id;
  }

  /** Whether a request came before, on a line that broke. Its answer has been told again since. */
  wasAsked(sequence: number): boolean {
    if (sequence <= this.record.asked) return true;
    this.record.asked = sequence;
    return false;
  }

  /** Numbers what nobody asked for: the client knows by it what it has heard. */
  tell(code: number, body: Uint8Array): void {
    this.say({ kind: FrameKind.Broadcast, code, sequence: ++this.record.news, body });
  }

  /** Goes on over another line, with all that may have been lost, in its order. */
  resume(connection: Connection): void {
    this.connection = connection;
    for (const frame of this.said) connection.send(frame);
  }

  say(frame: Frame): void {
    this.said.push(frame);
    this.bytes += frame.body.length;
    while (this.said.length > KEPT || this.bytes > MOST_BYTES) this.bytes -= this.said.shift()!.body.length;
    this.connection?.send(frame);
  }
}
