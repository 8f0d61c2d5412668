import { readdirSync, readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { type Columns, fullRow, type Row, type Table } from '#data/ref/table';
import type { Body } from '#protocol/message';
import { type CmdDynamicActivityInfo, CmdEnumActivityType } from '#protocol/net';

/** What operators say of an activity; when it runs stands in the calendar. */
export interface ActivityFile {
  /** Its rounds have ids of their own, which begin with this one. */
  readonly id: number;
  readonly type: keyof typeof CmdEnumActivityType;
  /** Texts and pictures, by the names of the message. */
  readonly info: Partial<Body<CmdDynamicActivityInfo>>;
  readonly tables: Readonly<Record<string, readonly object[]>>;
  /** Points and tokens that are worth nothing after the last day. */
  readonly tokens?: readonly number[];
  /** What its ranking compares. */
  readonly score?: Score;
}

export interface Score {
  /** A deed, as `happened` names it, or one of the `measures`. */
  readonly by: string;
  /** How much of it a neighbour who plays daily gathers in a day, or more beside players who gather more. */
  readonly pace: number;
}

const FOLDER = join(import.meta.dirname, '../../activities');
const ROUNDS = 1000;

/** By the names that the calendar gives them. */
export const files = new Map<string, ActivityFile>();

/** Without these nobody could be told of any activity. */
const isWhole = ({ id, type, info, tables }: Partial<ActivityFile>): boolean =>
  Number.isInteger(id) && CmdEnumActivityType[type!] !== undefined && !!info && !!tables;

/** Takes in what is new. A file that is known stays as it was read: somebody may be playing by it. */
export function readFiles(folder = FOLDER): void {
  for (const file of readdirSync(folder)) {
    const name = basename(file, '.json');
    if (files.has(name) || !file.endsWith('.json')) continue;
    try {
      const read = JSON.parse(readFileSync(join(folder, file), 'utf8'));
      if (!isWhole(read)) throw new Error('it needs "id", "type" (one of CmdEnumActivityType), "info" and "tables"');
      const [twin] = [...files].find(([, { id }]) => id === read.id) ?? [];
      if (twin) throw new Error(`it needs an "id" of its own, ${read.id} is that of ${twin}`);
      files.set(name, read);
    } catch (error) {
      console.error(`world: ${join(folder, file)} can't be read:`, (error as Error).message);
    }
  }
}
readFiles();

/** The id of a round, counted from 0; none when the activity has no file. */
export function idOfRound(activity: string, nth: number): string | null {
  const file = files.get(activity);
  return file ? `${file.id * ROUNDS + nth}` : null;
}

/** The activity that a round belongs to. */
export const nameOfRound = (id: string): string =>
  [...files].find(([, file]) => file.id === Math.floor(Number(id) / ROUNDS))?.[0] ?? '';

const read = new WeakMap<ActivityFile, Map<string, readonly object[]>>();

/** The rows of a table that an activity brings: cells that are not given are empty. */
export function rowsIn<C extends Columns>(file: ActivityFile, declaration: Table<C>): readonly Row<C>[] {
  const tables = read.get(file) ?? new Map<string, readonly object[]>();
  read.set(file, tables);
  const { name } = declaration;
  const rows = tables.get(name) ?? (file.tables[name] ?? []).map((row) => fullRow(declaration, row as Partial<Row<C>>));
  tables.set(name, rows);
  return rows as readonly Row<C>[];
}

/** Reads the tables that an activity brings. */
export type Rows = <C extends Columns>(declaration: Table<C>) => readonly Row<C>[];

/** What follows from the tables of an activity is worked out once. */
export function perFile<T extends object>(from: (rows: Rows, file: ActivityFile) => T): (file: ActivityFile) => T {
  const made = new WeakMap<ActivityFile, T>();
  return (file) => {
    const known = made.get(file) ?? from((declaration) => rowsIn(file, declaration), file);
    made.set(file, known);
    return known;
  };
}

/** All of a kind: what was paid for is delivered, also when it doesn't run any more. */
export const filesOf = (type: CmdEnumActivityType): ActivityFile[] =>
  [...files.values()].filter((file) => CmdEnumActivityType[file.type] === type);

/** Reads the tables of all of them. */
export const rowsEver =
  (type: CmdEnumActivityType): Rows =>
  (declaration) =>
    filesOf(type).flatMap((file) => rowsIn(file, declaration));
