import { randomBytes } from 'node:crypto';
import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { lock } from './lock';
import type { SessionRecord } from './Session';

export interface AccountRecord {
  readonly salt: string;
  readonly hash: string;
}

export interface PlayerRecord {
  readonly playerId: number;
  /** The account's user type and open id; empty for a neighbour, whom nobody plays. */
  readonly account: string;
  readonly serverId: number;
  readonly registerTime: number;
  offlineTime: number;
  visit?: SessionRecord | undefined;
  nickname: string;
  level: number;
  vipLevel: number;
  identityRefId: number;
  readonly items: Record<string, number>;
  /** What each feature remembers, under the feature's name. */
  readonly features: Record<string, object>;
}

export interface WorldData {
  readonly secret: string;
  openTime: number;
  /** How far somebody moved the world's clock. */
  clockAhead?: number;
  readonly accounts: Record<string, AccountRecord>;
  readonly devices: Record<string, Record<string, string>>;
  readonly players: PlayerRecord[];
  /** What features remember of each server, under the feature's name; under 0, of the whole world. */
  servers?: Record<number, Record<string, object>>;
}

const WRITE_DELAY = 300;
/** Everybody waits while a world is written: a large one rests for so many times as long. */
const REST = 9;
/** After a failure, such as a full disk. */
const RETRY_DELAY = 5000;

/** What survives a restart, in one file that is replaced whole. Without a folder it lives in memory. */
export class Store {
  readonly data: WorldData;
  private readonly file: string | undefined;
  private readonly unlock: () => void = () => {};
  private waiting: NodeJS.Timeout | undefined;
  private isFailing = false;
  /** How long the last writing was. */
  private took = 0;

  constructor(folder: string | undefined, now: number) {
    if (folder) {
      this.unlock = lock(folder);
      this.file = join(folder, 'world.json');
    }
    this.data = this.read() ?? {
      secret: randomBytes(32).toString('hex'),
      openTime: now,
      accounts: {},
      devices: {},
      players: [],
    };
    this.write();
  }

  /** Writes soon, once for many changes. */
  changed(delay = Math.max(WRITE_DELAY, REST * this.took)): void {
    if (!this.file || this.waiting) return;
    this.waiting = setTimeout(() => this.write(), delay);
  }

  /** Writes now. Throws when it can't be done, and then tries again by itself. */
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
      this.took = performance.now() - start;
      if (this.isFailing) console.error('world: all that players did is saved again');
      this.isFailing = false;
    } catch (error) {
      if (!this.isFailing) {
        console.error(`world: what players do can't be saved: ${(error as Error).message}`);
        console.error('Let the world run until that is mended: what they have done since then would be lost.');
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
      throw new Error(`${this.file} is damaged: mend it, or move it away to begin a new world`);
    }
  }

  /** The game goes on when the disk is full; what players do is kept as soon as there is room. */
  private write(): void {
    try {
      this.save();
    } catch {}
  }
}
