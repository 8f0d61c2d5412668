import { readdirSync, readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { type Columns, fullRow, type Row, type Table } from '#data/ref/table';
import type { MessageBody } from '#protocol/message';
import { CmdDynamicActivityInfo, CmdEnumActivityType } from '#protocol/net';

/** Content of an activity file, which operators write. The calendar defines when the activity runs. */
export interface ActivityFile {
  /** Unique number of the activity. The ids of its rounds begin with this number. */
  readonly id: number;
  readonly type: keyof typeof CmdEnumActivityType;
  /** Texts and pictures for the client, by the field names of `CmdDynamicActivityInfo`. */
  readonly info: Partial<MessageBody<CmdDynamicActivityInfo>>;
  readonly tables: Readonly<Record<string, readonly object[]>>;
  /** Ids of items, such as points and event tokens, that players lose when the activity closes. */
  readonly tokens?: readonly number[];
  /** Defines how players gain score in the activity's ranking. */
  readonly score?: ScoreRule;
}

export interface ScoreRule {
  /** Name of the action (see `ActionName`) or of the measure (see `rankingMeasures`) on which the score depends. */
  readonly by: string;
  /**
   * Score that an active player gains in a day. Bots gain 0.1 to 3 times as much. For strong players, the `daily`
   * function of a ranking measure can raise this value.
   */
  readonly pace: number;
}

const FOLDER = join(import.meta.dirname, '../../activities');
const ROUND_IDS_PER_ACTIVITY = 1000;

/** All activity files, by file name without `.json`. Calendar entries refer to these names. */
export const activityFiles = new Map<string, ActivityFile>();

/**
 * Returns what is wrong with an activity file, or undefined if it is valid. One invalid file would break the list of
 * activities, or all activities of its type, for all players.
 */
function findFault({ id, type, info, tables, tokens = [] }: Partial<ActivityFile>): string | undefined {
  if (!Number.isInteger(id) || CmdEnumActivityType[type!] === undefined || !info || !tables)
    return '"id", "type" (one of CmdEnumActivityType), "info" and "tables" are required';
  if (![tokens, ...Object.values(tables)].every(Array.isArray))
    return '"tokens" and each of the "tables" must be lists';
  try {
    CmdDynamicActivityInfo.encode(info).finish();
  } catch {
    return 'a text in "info" has no quotation marks';
  }
  const [twin] = [...activityFiles].find(([, file]) => file.id === id) ?? [];
  return twin && `"id" must be unique, but ${twin} also has ${id}`;
}

/** Loads new activity files. Files that are already loaded are not read again, because players may be using them. */
export function loadActivityFiles(folder = FOLDER): void {
  for (const file of readdirSync(folder)) {
    const name = basename(file, '.json');
    if (activityFiles.has(name) || !file.endsWith('.json')) continue;
    try {
      const read = JSON.parse(readFileSync(join(folder, file), 'utf8'));
      const fault = findFault(read);
      if (fault) throw new Error(fault);
      activityFiles.set(name, read);
    } catch (error) {
      console.error(`world: ignoring the activity file ${join(folder, file)}:`, (error as Error).message);
    }
  }
}
loadActivityFiles();

/** Id of an activity's round. `nth` is the number of the round, counted from 0. Null if the activity has no file. */
export function roundId(activity: string, nth: number): string | null {
  const file = activityFiles.get(activity);
  return file ? `${file.id * ROUND_IDS_PER_ACTIVITY + nth}` : null;
}

/** Name of the activity to which the round with this id belongs. Empty if the activity has no file. */
export const activityOfRound = (id: string): string =>
  [...activityFiles].find(([, file]) => file.id === Math.floor(Number(id) / ROUND_IDS_PER_ACTIVITY))?.[0] ?? '';

const parsedTables = new WeakMap<ActivityFile, Map<string, readonly object[]>>();

/** Rows of a table in an activity file. Missing cells get empty values. */
export function rowsIn<C extends Columns>(file: ActivityFile, declaration: Table<C>): readonly Row<C>[] {
  const tables = parsedTables.get(file) ?? new Map<string, readonly object[]>();
  parsedTables.set(file, tables);
  const { name } = declaration;
  const rows = tables.get(name) ?? (file.tables[name] ?? []).map((row) => fullRow(declaration, row as Partial<Row<C>>));
  tables.set(name, rows);
  return rows as readonly Row<C>[];
}

/** Function that returns the rows of a table in an activity file. */
export type RowReader = <C extends Columns>(declaration: Table<C>) => readonly Row<C>[];

/** Returns a function that computes a result from an activity file's tables, and caches the result for each file. */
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

/** Files of all activities of a type. Includes past activities, because payments for their packs may arrive late. */
export const activityFilesOf = (type: CmdEnumActivityType): ActivityFile[] =>
  [...activityFiles.values()].filter((file) => CmdEnumActivityType[file.type] === type);

/** Returns a function that reads a table from all activities of a type, including past ones, and joins the rows. */
export const allSeasonsReader =
  (type: CmdEnumActivityType): RowReader =>
  (declaration) =>
    activityFilesOf(type).flatMap((file) => rowsIn(file, declaration));
