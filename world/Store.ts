import { randomBytes } from 'node:crypto';
import {
  closeSync,
  existsSync,
  fsyncSync,
  linkSync,
  mkdirSync,
  openSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { open, writeFile } from 'node:fs/promises';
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
/** Minimum pause between two writes, as a multiple of the duration of the last one: each delays all players. */
const WRITE_PAUSE_FACTOR = 9;
/** Milliseconds until a change is on the disk, unless writing takes very long. If the server crashes, this much is lost. */
const MAX_WRITE_DELAY = 5000;
/** Pause before a failed write is retried, for example because the disk is full. */
const RETRY_DELAY = 5000;
/** With `flush`, a write ends when the data is on the disk. Otherwise, a power failure could leave an empty file. */
const WRITE_OPTIONS = { mode: 0o600, flush: true };

/**
 * Saves accounts and progress in one JSON file, and keeps the previous save in case this file gets damaged. Without a
 * folder, the data stays in memory.
 */
export class Store {
  readonly data: WorldData;
  private file: string | undefined;
  private readonly unlock: () => void = () => {};
  private waiting: NodeJS.Timeout | undefined;
  /** Resolves when the last background write has ended. */
  private writing = Promise.resolve();
  /** Number of successful writes. */
  private writeCount = 0;
  private isFailing = false;
  /** Pause before the next write in milliseconds. */
  private delay = WRITE_DELAY;

  /** `data` is used instead of the saved data. */
  constructor(folder: string | undefined, now: number, data?: WorldData) {
    if (folder) {
      this.unlock = lockFolder(folder);
      this.file = join(folder, 'world.json');
    }
    const saved = data ?? (this.file ? loadSave(this.file) : undefined);
    this.data = saved ?? {
      secret: randomBytes(32).toString('hex'),
      openTime: now,
      accounts: {},
      devices: {},
      players: [],
    };
    this.trySave();
  }

  /** Schedules a background write of all data in `delay` milliseconds, unless a write is already scheduled. */
  changed(delay = this.delay): void {
    if (!this.file || this.waiting) return;
    this.waiting = setTimeout(() => {
      this.writing = this.writing.then(() => this.saveInBackground());
    }, delay);
  }

  /** Writes immediately: all players wait until the data is on the disk. If that fails, schedules a retry and throws. */
  save(): void {
    const { file } = this;
    const start = this.startWrite();
    if (!file) return;
    // A background write may be using the file `world.json.next`.
    const draft = `${file}.now`;
    try {
      mkdirSync(dirname(file), { recursive: true });
      writeFileSync(draft, encodeSave(this.data), WRITE_OPTIONS);
      this.replaceSave(file, draft);
      flushFolderSync(dirname(file));
      this.endWrite(start);
    } catch (error) {
      this.retry(draft, error as Error);
      throw error;
    }
  }

  async close(): Promise<void> {
    await this.writing;
    if (this.waiting) this.trySave();
    clearTimeout(this.waiting);
    // Another server may use the folder from now on.
    this.file = undefined;
    this.unlock();
  }

  /** Writes immediately, but ignores errors: the game goes on, and `save` has scheduled a retry. */
  private trySave(): void {
    try {
      this.save();
    } catch {}
  }

  private async saveInBackground(): Promise<void> {
    const { file, writeCount } = this;
    const start = this.startWrite();
    if (!file) return;
    const draft = `${file}.next`;
    try {
      mkdirSync(dirname(file), { recursive: true });
      await writeFile(draft, encodeSave(this.data), WRITE_OPTIONS);
      // Don't replace newer data that `save` has written meanwhile.
      if (this.writeCount > writeCount) return;
      this.replaceSave(file, draft);
      await flushFolder(dirname(file));
      this.endWrite(start);
    } catch (error) {
      this.retry(draft, error as Error);
    }
  }

  private startWrite(): number {
    clearTimeout(this.waiting);
    this.waiting = undefined;
    return performance.now();
  }

  private replaceSave(file: string, draft: string): void {
    if (existsSync(file)) {
      const previous = `${file}.previous`;
      rmSync(previous, { force: true });
      // Link instead of renaming, so that backups can copy the save file at any time. FAT file systems have no links.
      try {
        linkSync(file, previous);
      } catch {
        renameSync(file, previous);
      }
    }
    renameSync(draft, file);
    this.writeCount++;
  }

  private endWrite(start: number): void {
    const duration = performance.now() - start;
    this.delay = Math.max(WRITE_DELAY, Math.min(WRITE_PAUSE_FACTOR * duration, MAX_WRITE_DELAY - duration));
    if (this.isFailing) console.error('world: saving works again, and all progress is saved');
    this.isFailing = false;
  }

  private retry(draft: string, { message }: Error): void {
    // Free the space of the incomplete file: the next write may use another one.
    try {
      rmSync(draft, { force: true });
    } catch {}
    if (!this.isFailing) {
      console.error(`world: saving failed: ${message}`);
      console.error(
        'Solve this problem before you stop the server, or unsaved progress is lost. Saving is retried automatically.',
      );
    }
    this.isFailing = true;
    this.changed(RETRY_DELAY);
  }
}

/**
 * Encodes the data as JSON. Encodes each feature of a player on its own: a text with Chinese characters takes several
 * times as long, and most features have none.
 */
function encodeSave({ players, ...others }: WorldData): Buffer {
  const parts: Buffer[] = [];
  const add = (text: string) => parts.push(Buffer.from(text));
  add(`${JSON.stringify(others).slice(0, -1)},"players":[`);
  for (const [index, { features, ...own }] of players.entries()) {
    add(`${index ? ',' : ''}${JSON.stringify({ ...own, features: {} }).slice(0, -2)}`);
    let separator = '';
    for (const [name, state] of Object.entries(features)) {
      if (state === undefined) continue;
      add(`${separator}${JSON.stringify(name)}:${JSON.stringify(state)}`);
      separator = ',';
    }
    add('}}');
  }
  add(']}');
  return Buffer.concat(parts);
}

/** Loads the newest undamaged save. Returns undefined if there is none yet, and throws an error if all are damaged. */
function loadSave(file: string): WorldData | undefined {
  const newest = readSave(file);
  if (newest) return newest;
  const previousFile = `${file}.previous`;
  const previous = readSave(previousFile);
  if (newest === undefined && previous === undefined) return undefined;
  if (!previous)
    throw new Error(
      `${file} is damaged. Restore a backup, or move all files with this name away to start without accounts and progress.`,
    );
  const state = newest === null ? 'damaged' : 'missing';
  const time = statSync(previousFile).mtime.toISOString();
  console.error(`world: ${file} is ${state}. Using the previous save: all progress since ${time} is lost.`);
  if (newest === null) {
    const evidence = `${file}.damaged-${Date.now()}`;
    renameSync(file, evidence);
    console.error(`The damaged file was renamed to ${evidence}.`);
  }
  return previous;
}

/** Reads a save file. Returns undefined if it doesn't exist, and null if it is damaged. */
function readSave(file: string): WorldData | null | undefined {
  try {
    return JSON.parse(readFileSync(file, 'utf8')) as WorldData;
  } catch (error) {
    const { code } = error as NodeJS.ErrnoException;
    if (code === 'ENOENT') return undefined;
    // `EIO`: the disk can't read the file.
    if (error instanceof SyntaxError || code === 'EIO') return null;
    throw error;
  }
}

/** Keeps files from getting their old names back after a power failure. Windows doesn't support this. */
async function flushFolder(folder: string): Promise<void> {
  try {
    const handle = await open(folder);
    await handle.sync().finally(() => handle.close());
  } catch {}
}

/** Does the same as `flushFolder`, but blocks the server. */
function flushFolderSync(folder: string): void {
  try {
    const handle = openSync(folder, 'r');
    try {
      fsyncSync(handle);
    } finally {
      closeSync(handle);
    }
  } catch {}
}
