import { readdirSync, readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { type Columns, fullRow, type Row, type Table } from '#data/ref/table';
import type { MessageBody } from '#protocol/message';
import { type CmdDynamicActivityInfo, CmdEnumActivityType } from '#protocol/net';

/** Content of an activity, as operators write it. The calendar says when it runs. */
export interface ActivityFile {
  /** Unique number of the activity, with which the ids of its rounds begin. */
  readonly id: number;
  readonly type: keyof typeof CmdEnumActivityType;
  /** Texts and pictures for the client, by the field names of `CmdDynamicActivityInfo`. */
  readonly info: Partial<MessageBody<CmdDynamicActivityInfo>>;
  readonly tables: Readonly<Record<string, readonly object[]>>;
  /** Ids of points and tokens that players lose when the activity closes. */
  readonly tokens?: readonly number[];
  /** Score that the activity's ranking compares. */
  readonly score?: RankingScore;
}

export interface RankingScore {
  /** Name of an action, as in `ActionName`, or of one of the `measures`. */
  readonly by: string;
  /** Score that a bot that plays daily gains in a day. Some measures raise it to keep up with the best player. */
  readonly pace: number;
}

const FOLDER = join(import.meta.dirname, '../../activities');
const ROUNDS = 1000;

/** All activity files, by the names that the calendar uses. */
export const activityFiles = new Map<string, ActivityFile>();

/** Whether all required fields are there. One incomplete file would break the list of activities for all players. */
const isWhole = ({ id, type, info, tables }: Partial<ActivityFile>): boolean =>
  Number.isInteger(id) && CmdEnumActivityType[type!] !== undefined && !!info && !!tables;

/** Loads new activity files. Known ones are not read again, because players may be using them. */
export function loadActivityFiles(folder = FOLDER): void {
  for (const file of readdirSync(folder)) {
    const name = basename(file, '.json');
    if (activityFiles.has(name) || !file.endsWith('.json')) continue;
    try {
      const read = JSON.parse(readFileSync(join(folder, file), 'utf8'));
      if (!isWhole(read)) throw new Error('it needs "id", "type" (one of CmdEnumActivityType), "info" and "tables"');
      const [twin] = [...activityFiles].find(([, { id }]) => id === read.id) ?? [];
      if (twin) throw new Error(`it needs an "id" of its own, ${read.id} is that of ${twin}`);
      activityFiles.set(name, read);
    } catch (error) {
      console.error(`world: ${join(folder, file)} can't be read:`, (error as Error).message);
    }
  }
}
loadActivityFiles();

/** Id of a round, whose number counts from 0; null if the activity has no file. */
export function roundId(activity: string, nth: number): string | null {
  const file = activityFiles.get(activity);
  return file ? `${file.id * ROUNDS + nth}` : null;
}

/** Name of the activity to which a round belongs; empty if it has no file. */
export const activityOfRound = (id: string): string =>
  [...activityFiles].find(([, file]) => file.id === Math.floor(Number(id) / ROUNDS))?.[0] ?? '';

const read = new WeakMap<ActivityFile, Map<string, readonly object[]>>();

/** Rows of a table in an activity file. Missing cells get empty values. */
export function rowsIn<C extends Columns>(file: ActivityFile, declaration: Table<C>): readonly Row<C>[] {
  const tables = read.get(file) ?? new Map<string, readonly object[]>();
  read.set(file, tables);
  const { name } = declaration;
  const rows = tables.get(name) ?? (file.tables[name] ?? []).map((row) => fullRow(declaration, row as Partial<Row<C>>));
  tables.set(name, rows);
  return rows as readonly Row<C>[];
}

/** Function that returns the rows of a table in an activity file. */
export type RowReader = <C extends Columns>(declaration: Table<C>) => readonly Row<C>[];

/** Caches a result that is computed from the tables of an activity file. */
export function cachePerFile<T extends object>(
  from: (rows: RowReader, file: ActivityFile) => T,
): (file: ActivityFile) => T {
  const made = new WeakMap<ActivityFile, T>();
  return (file) => {
    const known = made.get(file) ?? from((declaration) => rowsIn(file, declaration), file);
    made.set(file, known);
    return known;
  };
}

/** All activities of a type, including past ones: late payments are still delivered. */
export const activityFilesOf = (type: CmdEnumActivityType): ActivityFile[] =>
  [...activityFiles.values()].filter((file) => CmdEnumActivityType[file.type] === type);

/** Reads tables from all activities of a type, including past ones. */
export const allSeasonsReader =
  (type: CmdEnumActivityType): RowReader =>
  (declaration) =>
    activityFilesOf(type).flatMap((file) => rowsIn(file, declaration));
