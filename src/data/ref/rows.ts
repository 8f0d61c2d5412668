import { type Columns, type Row, type Table, value2Key } from './table';

type Key = number | string;

/** The rows of a design table. */
export type Rows<R> = readonly R[] & {
  /** The row of a key; of several key columns all values, in their order. */
  get(...key: readonly Key[]): R | undefined;
  /** The rows that hold a value in a column. */
  by(column: keyof R & string, value: Key): readonly R[];
};

type Source = <C extends Columns>(table: Table<C>) => Rows<Row<C>>;

/** Where tables come from: the client fetches them, the world reads its disk. The first that has one answers. */
export const sources: Source[] = [];

/** The rows of a design table, in client and world alike: `rows(talentRef).get(101)`. */
export function rows<C extends Columns>(table: Table<C>): Rows<Row<C>> {
  for (const source of sources) {
    const found = source(table);
    if (found.length > 0) return found;
  }
  return noRows;
}

/** What these rows are found by is made when it is first asked for. */
export function indexed<R extends object>({ key }: Pick<Table, 'key'>, list: readonly R[]): Rows<R> {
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

/** Operators may write rows in any order: what shows them goes by their numbers, or by another column. */
export function sortRows<R extends { readonly refId: number }>(list: readonly R[]): R[];
export function sortRows<K extends string, R extends Readonly<Record<K, number>>>(list: readonly R[], column: K): R[];
export function sortRows(list: readonly Readonly<Record<string, number>>[], column = 'refId') {
  return [...list].sort((a, b) => a[column]! - b[column]!);
}

/** Of a table that isn't there, however often somebody looks. */
export const noRows: Rows<never> = indexed<never>({ key: [] }, []);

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
