import { randomUUID } from 'node:crypto';
import { type Frame, FrameKind } from '#protocol/FrameCodec';
import type { Connection } from './Connection';

/** Maximum number of messages kept for a reconnect. After a reconnect, the client also reloads its data. */
const MAX_KEPT_FRAMES = 300;
/** Maximum total size of the messages kept for a reconnect, in bytes. The responses of a login take about 250,000. */
const MAX_KEPT_BYTES = 2_000_000;

/**
 * Added to the saved number of the last broadcast after a restart. A crash may have lost the latest numbers, and
 * clients skip broadcasts with numbers that they have already received.
 */
const RESTART_GAP = 1000;

/** Part of a session that is saved, so that clients can reconnect after a restart of the server. */
export interface SessionRecord {
  /** Session id, which the client sends to reconnect. */
  readonly id: string;
  news: number;
  asked: number;
}

/** A player's session, from one login to the next. Keeps the latest messages to send them again after a reconnect. */
export class Session {
  /** Time until which a disconnected player still counts as online. */
  expectedUntil = 0;
  private readonly keptFrames: Frame[] = [];
  private keptBytes = 0;

  /** `connection` is undefined while the player is disconnected. */
  constructor(
    public connection: Connection | undefined,
    readonly record: SessionRecord = { id: randomUUID(), news: 0, asked: 0 },
  ) {}

  /** Restores a session that was saved before a restart of the server. */
  static found(record: SessionRecord): Session {
    record.news += RESTART_GAP;
    return new Session(undefined, record);
  }

  get id(): string {
    return this.record.id;
  }

  /** Whether a request with this number was already handled, for example before a reconnect. Records new numbers. */
  wasAsked(sequence: number): boolean {
    if (sequence <= this.record.asked) return true;
    this.record.asked = sequence;
    return false;
  }

  /** Sends a broadcast with the next sequence number, so that the client can ignore duplicates. */
  tell(code: number, body: Uint8Array): void {
    this.say({ kind: FrameKind.Broadcast, code, sequence: ++this.record.news, body });
  }

  /** Continues the session on a new connection, and sends all kept messages again in their order. */
  resume(connection: Connection): void {
    this.connection = connection;
    for (const frame of this.keptFrames) connection.send(frame);
  }

  say(frame: Frame): void {
    this.keptFrames.push(frame);
    this.keptBytes += frame.body.length;
    while (this.keptFrames.length > MAX_KEPT_FRAMES || this.keptBytes > MAX_KEPT_BYTES)
      this.keptBytes -= this.keptFrames.shift()!.body.length;
    this.connection?.send(frame);
  }
}
