import { type Columns, type Row, type Table, value2Key } from './table';

type Key = number | string;

/** Rows of a design table, with lookup by key and by column value. */
export type Rows<R> = readonly R[] & {
  /**
   * Returns the row with this key. If the key has several columns, pass one value for each, in the order of the
   * declaration.
   */
  get(...key: readonly Key[]): R | undefined;
  /** Returns the rows with this value in a column. */
  by(column: keyof R & string, value: Key): readonly R[];
};

type Source = <C extends Columns>(table: Table<C>) => Rows<Row<C>>;

/** Functions that look up a table's rows, on client or local server. `rows` takes the first non-empty result. */
export const tableSources: Source[] = [];

/** Returns the rows of a design table, on client and server: `rows(talentRef).get(101)`. */
export function rows<C extends Columns>(table: Table<C>): Rows<Row<C>> {
  for (const source of tableSources) {
    const found = source(table);
    if (found.length > 0) return found;
  }
  return noRows;
}

/** Adds `get` and `by` to a list of rows. Their indexes are built on first use. */
export function indexRows<R extends object>({ key }: Pick<Table, 'key'>, list: readonly R[]): Rows<R> {
  let byKey: ReadonlyMap<string, R> | undefined;
  const groups = new Map<string, ReadonlyMap<string, readonly R[]>>();
  return Object.assign([...list], {
    get(...wanted: readonly Key[]): R | undefined {
      byKey ??= new Map(list.map((row) => [value2Key(row, key), row]));
      return byKey.get(wanted.length > 1 ? wanted.join('_') : `${wanted[0]}`);
    },
    by(column: keyof R & string, value: Key): readonly R[] {
      const group = groups.get(column) ?? grouped(list, column);
      groups.set(column, group);
      return group.get(`${value}`) ?? [];
    },
  });
}

/** Returns the rows sorted by id or by another column, since operators may write them in any order. */
export function sortRows<R extends { readonly refId: number }>(list: readonly R[]): R[];
export function sortRows<K extends string, R extends Readonly<Record<K, number>>>(list: readonly R[], column: K): R[];
export function sortRows(list: readonly Readonly<Record<string, number>>[], column = 'refId') {
  return [...list].sort((a, b) => a[column]! - b[column]!);
}

/** Empty result for tables that aren't loaded. */
export const noRows: Rows<never> = indexRows<never>({ key: [] }, []);

function grouped<R extends object>(list: readonly R[], column: keyof R): ReadonlyMap<string, readonly R[]> {
  const groups = new Map<string, R[]>();
  for (const row of list) {
    const value = `${row[column]}`;
    const group = groups.get(value);
    if (group) group.push(row);
    else groups.set(value, [row]);
  }
  return groups;
}
