import type { PathUtil } from '#framework/util/PathUtil';
import type { ActionName, Goal } from './deeds';

type Kind = 'int' | 'num' | 'text' | 'str' | 'masked' | 'reward' | 'ints' | 'json' | 'goal' | 'deed' | 'parent';

/**
 * What a column holds. `text` is shown to players and translated, `str` is not; `reward` lists items and counts as
 * "1_100011_5,1_100002_5"; `goal` says what a player has to do, and `deed` only the kind of it, by a name of `deeds`;
 * `masked` words are unreadable in the packed file; `parent` names another row of the table. "int>ItemRef" holds keys
 * of another table, 0 or an empty text for none. "str@getItem" holds what `PathUtil.getItem` makes a picture's path of:
 * released games have the pictures of all rows. It may name two.
 */
export type Column =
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
        ? Goal
        : C extends 'deed'
          ? ActionName
          : string;

export type Columns = Readonly<Record<string, Column>>;
export type Row<C> = { readonly [K in keyof C]: Value<C[K]> };

/** A design table: the packer checks its rows, and the managers read them, by this one declaration. */
export interface Table<C extends Columns = Columns> {
  readonly name: string;
  readonly columns: C;
  /** Columns whose values, joined by "_", tell the rows apart. Without any, rows have only their order. */
  readonly key: readonly string[];
  /** Read before the login, after it, or alone when a feature first asks for it. */
  readonly when: 'first' | 'main' | 'alone';
}

export type RowOf<T> = T extends Table<infer C> ? Row<C> : never;

export const table = <const C extends Columns>(
  name: string,
  key: (keyof C & string) | readonly (keyof C & string)[],
  columns: C,
): Table<C> => ({ name, columns, key: [key].flat(), when: 'main' });

export const kindOf = (column: Column): Kind => column.split(/[>@]/)[0] as Kind;

const EMPTY: Partial<Record<Kind, unknown>> = { int: 0, num: 0, parent: 0, ints: [], json: null, goal: null };

/** A whole row; columns that are not given are empty. */
export function fullRow<C extends Columns>({ columns }: Table<C>, given: Partial<Row<C>>): Row<C> {
  const blank = Object.entries(columns).map(([name, column]) => [name, EMPTY[kindOf(column)] ?? '']);
  return { ...Object.fromEntries(blank), ...given };
}

/** Undefined when a cell cannot be read. */
const READ: Record<Kind, (cell: unknown) => unknown> = {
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

/** Ids may stand in a list as well as in a text that joins them. */
function readText(cell: unknown): string | undefined {
  if (typeof cell === 'string') return cell;
  if (Array.isArray(cell) && cell.every(Number.isFinite)) return cell.join();
  return typeof cell === 'object' && cell !== null ? undefined : String(cell ?? '');
}

/** Operators write 0 or less for none, as they do in other columns. */
function readReward(cell: unknown): string | undefined {
  const text = readText(cell);
  return Number(text) <= 0 ? '' : text;
}

/** The tables of activities may have brackets around it. */
function readNumbers(cell: unknown): readonly number[] | undefined {
  const text = typeof cell === 'string' ? cell.replace(/^\[|\]$/g, '') : cell;
  const list = Array.isArray(text) ? text : text === '' || text == null ? [] : String(text).split(',');
  const numbers = list.map(readNumber);
  return numbers.includes(undefined) ? undefined : (numbers as number[]);
}

/** The tables of activities hold it as text. */
function readJson(cell: unknown): unknown {
  if (typeof cell !== 'string') return cell ?? null;
  try {
    return cell === '' ? null : JSON.parse(cell);
  } catch {
    return undefined;
  }
}

/**
 * Gives raw rows the types that their table declares, in place: numbers may arrive as text and texts as numbers.
 * A row that cannot be read is left out; `failed` hears of it.
 */
export function readRows<C extends Columns>(
  { columns }: Table<C>,
  rows: readonly Record<string, unknown>[],
  failed: (reason: string) => void,
): Row<C>[] {
  const readers = Object.entries(columns).map(([name, column]) => [name, READ[kindOf(column)]] as const);
  return rows.filter((row, index): row is Row<C> => {
    for (const [name, read] of readers) {
      const value = read(row[name]);
      if (value === undefined) {
        failed(`row ${index + 1}: ${name} is ${JSON.stringify(row[name])}`);
        return false;
      }
      row[name] = value;
    }
    return true;
  });
}

/** The values of some columns joined by "_". */
export const value2Key = (row: object, names: readonly string[]): string =>
  names.map((name) => (row as Record<string, unknown>)[name] ?? '').join('_');
