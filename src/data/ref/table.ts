import type { PathUtil } from '#framework/util/PathUtil';
import type { ActionGoal, ActionName } from './countedActions';

type Kind = 'int' | 'num' | 'text' | 'str' | 'masked' | 'reward' | 'ints' | 'json' | 'goal' | 'deed' | 'parent';

/**
 * Type of a column. Types that need an explanation:
 * - `text`: text that is translated, unlike `str`
 * - `masked`: text that is unreadable in the packed file
 * - `parent`: key of another row in the same table
 * - `int>ItemRef`: key of a row in the table `ItemRef`
 * - `str@getItem`: picture with the path from `PathUtil.getItem`
 */
export type ColumnType =
  | Kind
  | `${'int' | 'str' | 'ints'}>${string}`
  | `${'int' | 'str'}@${PictureNamer}`
  | `${'int' | 'str'}@${PictureNamer}@${PictureNamer}`;

type PictureNamer = {
  [K in keyof typeof PathUtil]: (typeof PathUtil)[K] extends (name: number) => string ? K : never;
}[keyof typeof PathUtil];

type Value<C> = C extends 'int' | 'num' | 'parent' | `int${'>' | '@'}${string}`
  ? number
  : C extends 'ints' | `ints>${string}`
    ? readonly number[]
    : C extends 'json'
      ? any
      : C extends 'goal'
        ? ActionGoal
        : C extends 'deed'
          ? ActionName
          : string;

export type Columns = Readonly<Record<string, ColumnType>>;
export type Row<C> = { readonly [K in keyof C]: Value<C[K]> };

/** Declaration of a design table. The packer validates the rows with it, and the client uses it to read them. */
export interface Table<C extends Columns = Columns> {
  readonly name: string;
  readonly columns: C;
  /** Columns whose values, joined by "_", identify a row. Empty for tables without a key. */
  readonly key: readonly string[];
  /**
   * When the table is loaded: `first` = before the login, `main` = after the login, `alone` = from a file of its own
   * when a feature needs it.
   */
  readonly when: 'first' | 'main' | 'alone';
}

export type RowOf<T> = T extends Table<infer C> ? Row<C> : never;

/** Declares a design table. `key` names the column, or the columns, that identify a row. */
export const table = <const C extends Columns>(
  name: string,
  key: (keyof C & string) | readonly (keyof C & string)[],
  columns: C,
): Table<C> => ({ name, columns, key: [key].flat(), when: 'main' });

/** Returns the type of a column without the part after ">" or "@", such as "int" for "int>ItemRef". */
export const columnKind = (column: ColumnType): Kind => column.split(/[>@]/)[0] as Kind;

const EMPTY: Partial<Record<Kind, unknown>> = { int: 0, num: 0, parent: 0, ints: [], json: null, goal: null };

/** Completes a row: missing columns get empty values. */
export function fullRow<C extends Columns>({ columns }: Table<C>, given: Partial<Row<C>>): Row<C> {
  const blank = Object.entries(columns).map(([name, column]) => [name, EMPTY[columnKind(column)] ?? '']);
  return { ...Object.fromEntries(blank), ...given };
}

/** Functions that convert a cell to the type of its column. They return undefined if the cell is invalid. */
const CELL_READERS: Record<Kind, (cell: unknown) => unknown> = {
  int: readNumber,
  num: readNumber,
  parent: readNumber,
  text: readText,
  str: readText,
  masked: readText,
  reward: readReward,
  ints: readNumbers,
  json: readJson,
  goal: readJson,
  deed: readText,
};

function readNumber(cell: unknown): number | undefined {
  if (typeof cell === 'object' && cell !== null) return undefined;
  const value = Number(cell ?? 0);
  return Number.isFinite(value) ? value : undefined;
}

/** Reads a cell as text. A list of numbers becomes "1,2". */
function readText(cell: unknown): string | undefined {
  if (typeof cell === 'string') return cell;
  if (Array.isArray(cell) && cell.every(Number.isFinite)) return cell.join();
  return typeof cell === 'object' && cell !== null ? undefined : String(cell ?? '');
}

/** Reads a reward or price. Returns "" for 0 and negative numbers, which some tables use for "no price". */
function readReward(cell: unknown): string | undefined {
  const text = readText(cell);
  return Number(text) <= 0 ? '' : text;
}

/** Reads a list of numbers, which may also be written as text: "1,2", or "[1,2]" in activity tables. */
function readNumbers(cell: unknown): readonly number[] | undefined {
  const text = typeof cell === 'string' ? cell.replace(/^\[|\]$/g, '') : cell;
  const list = Array.isArray(text) ? text : text === '' || text == null ? [] : String(text).split(',');
  const numbers = list.map(readNumber);
  return numbers.includes(undefined) ? undefined : (numbers as number[]);
}

/** Reads a JSON value. Activity tables contain it as text, other tables already parsed. */
function readJson(cell: unknown): unknown {
  if (typeof cell !== 'string') return cell ?? null;
  try {
    return cell === '' ? null : JSON.parse(cell);
  } catch {
    return undefined;
  }
}

/** Converts the cells of rows to their declared types, in place. Drops invalid rows and reports them to `failed`. */
export function parseRows<C extends Columns>(
  { columns }: Table<C>,
  rows: readonly Record<string, unknown>[],
  failed: (reason: string) => void,
): Row<C>[] {
  const readers = Object.entries(columns).map(([name, column]) => [name, CELL_READERS[columnKind(column)]] as const);
  return rows.filter((row, index): row is Row<C> => {
    for (const [name, read] of readers) {
      const value = read(row[name]);
      if (value === undefined) {
        failed(`row ${index + 1} is ignored: invalid ${name} ${JSON.stringify(row[name])}`);
        return false;
      }
      row[name] = value;
    }
    return true;
  });
}

/** Converts column values to a row's key: joins the values of the columns `names` with "_". */
export const value2Key = (row: object, names: readonly string[]): string =>
  names.map((name) => (row as Record<string, unknown>)[name] ?? '').join('_');
