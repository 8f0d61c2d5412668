import { randomBytes } from 'node:crypto';
import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

export interface AccountRecord {
  readonly salt: string;
  readonly hash: string;
}

export interface PlayerRecord {
  readonly playerId: number;
  /** The account's user type and open id. */
  readonly account: string;
  readonly serverId: number;
  readonly registerTime: number;
  offlineTime: number;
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
  readonly openTime: number;
  readonly accounts: Record<string, AccountRecord>;
  readonly devices: Record<string, Record<string, string>>;
  readonly players: PlayerRecord[];
}

const WRITE_DELAY = 300;

/** What survives a restart, in one file that is replaced whole. Without a folder it lives in memory. */
export class Store {
  readonly data: WorldData;
  private readonly file: string | undefined;
  private waiting: NodeJS.Timeout | undefined;

  constructor(folder: string | undefined, now: number) {
    if (folder) {
      mkdirSync(folder, { recursive: true });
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
  changed(): void {
    if (!this.file || this.waiting) return;
    this.waiting = setTimeout(() => this.write(), WRITE_DELAY);
  }

  close(): void {
    if (this.waiting) this.write();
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

  private write(): void {
    clearTimeout(this.waiting);
    this.waiting = undefined;
    if (!this.file) return;
    const next = `${this.file}.next`;
    writeFileSync(next, JSON.stringify(this.data), { mode: 0o600 });
    renameSync(next, this.file);
  }
}
