import { randomBytes } from 'node:crypto';
import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { lockFolder } from './lockFolder';
import type { SessionRecord } from './Session';

export interface AccountRecord {
  readonly salt: string;
  readonly hash: string;
  /** Time of the last password change. Earlier logins are invalid. Missing in accounts of older versions. */
  readonly since?: number;
}

export interface PlayerRecord {
  readonly playerId: number;
  /** Key of the player's account: user type and account name, joined by `accountKey`. Empty for bots. */
  readonly account: string;
  readonly serverId: number;
  registerTime: number;
  offlineTime: number;
  visit?: SessionRecord | undefined;
  nickname: string;
  level: number;
  vipLevel: number;
  identityRefId: number;
  readonly items: Record<string, number>;
  /** Saved data of each game feature for this player, by the name that is passed to `definePlayerState`. */
  readonly features: Record<string, object>;
}

export interface WorldData {
  readonly secret: string;
  openTime: number;
  /** Milliseconds by which the operator has moved the server's clock forward, for example to test later days. */
  clockAhead?: number;
  /** Server time up to which the clock's callbacks have run. After a restart, the server runs those that it missed. */
  lastTick?: number;
  readonly accounts: Record<string, AccountRecord>;
  readonly devices: Record<string, Record<string, string>>;
  readonly players: PlayerRecord[];
  /**
   * Saved data of each server, by server id and by the name that is passed to `defineServerState`. Id 0 holds the data
   * that all servers share.
   */
  servers?: Record<number, Record<string, object>>;
}

const WRITE_DELAY = 300;
/**
 * Minimum pause between two writes, as a multiple of the duration of the last one: a write blocks the server for all
 * players.
 */
const WRITE_PAUSE_FACTOR = 9;
/** Maximum delay of a write in milliseconds, also after a very slow one. If the server crashes, this much is lost. */
const MAX_WRITE_DELAY = 5000;
/** Pause before a failed write is retried, for example because the disk is full. */
const RETRY_DELAY = 5000;

/** Saves accounts and progress in one JSON file. Without a folder, the data stays in memory. */
export class Store {
  readonly data: WorldData;
  private readonly file: string | undefined;
  private readonly unlock: () => void = () => {};
  private waiting: NodeJS.Timeout | undefined;
  private isFailing = false;
  /** Duration of the last write in milliseconds. */
  private lastWriteDuration = 0;

  /** `data` is used instead of the saved data. */
  constructor(folder: string | undefined, now: number, data?: WorldData) {
    if (folder) {
      this.unlock = lockFolder(folder);
      this.file = join(folder, 'world.json');
    }
    const saved = data ?? this.read();
    this.data = saved ?? {
      secret: randomBytes(32).toString('hex'),
      openTime: now,
      accounts: {},
      devices: {},
      players: [],
    };
    this.write();
  }

  /** Schedules a write of all data in `delay` milliseconds, unless a write is already scheduled. */
  changed(delay = Math.min(Math.max(WRITE_DELAY, WRITE_PAUSE_FACTOR * this.lastWriteDuration), MAX_WRITE_DELAY)): void {
    if (!this.file || this.waiting) return;
    this.waiting = setTimeout(() => this.write(), delay);
  }

  /** Writes immediately. If that fails, it schedules a retry and throws. */
  save(): void {
    clearTimeout(this.waiting);
    this.waiting = undefined;
    if (!this.file) return;
    const start = performance.now();
    try {
      const next = `${this.file}.next`;
      mkdirSync(dirname(this.file), { recursive: true });
      writeFileSync(next, JSON.stringify(this.data), { mode: 0o600 });
      renameSync(next, this.file);
      this.lastWriteDuration = performance.now() - start;
      if (this.isFailing) console.error('world: saving works again, and all progress is saved');
      this.isFailing = false;
    } catch (error) {
      if (!this.isFailing) {
        console.error(`world: saving failed: ${(error as Error).message}`);
        console.error(
          'Solve this problem before you stop the server, or unsaved progress is lost. Saving is retried automatically.',
        );
      }
      this.isFailing = true;
      this.changed(RETRY_DELAY);
      throw error;
    }
  }

  close(): void {
    if (this.waiting) this.write();
    clearTimeout(this.waiting);
    this.unlock();
  }

  private read(): WorldData | undefined {
    if (!this.file) return undefined;
    let text: string;
    try {
      text = readFileSync(this.file, 'utf8');
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined;
      throw error;
    }
    try {
      return JSON.parse(text) as WorldData;
    } catch {
      throw new Error(
        `${this.file} is damaged. Restore a backup, or move the file away to start without accounts and progress.`,
      );
    }
  }

  /** Writes immediately, but ignores errors: the game goes on, and `save` has scheduled a retry. */
  private write(): void {
    try {
      this.save();
    } catch {}
  }
}
