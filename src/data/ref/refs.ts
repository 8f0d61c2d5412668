import { singleton } from '#framework/singleton';
import { RefLoader } from './RefLoader';
import type { Rows } from './rows';
import type { Columns, Row, Table } from './table';

type Key = number | string;

/** Names of the lookup methods that `refs` adds to a table manager. */
interface ManagerMethods<C> {
  /** Name of the method that returns the row with a given key, or null. */
  readonly id?: string;
  /** Name of the method that returns all rows, sorted by numeric key. */
  readonly all?: string;
  /** Names of methods that return the rows with a given value in a column: `{ getShopItems: 'shopId' }`. */
  readonly by?: Readonly<Record<string, keyof C & string>>;
  /** Returns the row to use if the table has none with the requested key. */
  readonly missing?: (rows: Rows<Row<C>>, key: Key) => Row<C> | null;
}

type Under<A, K extends string, F> = A extends { readonly [_ in K]: infer N extends string }
  ? { readonly [_ in N]: F }
  : unknown;
type Manager<C, A> = Under<A, 'id', (key: Key) => Row<C> | null> &
  Under<A, 'all', () => Row<C>[]> &
  (A extends { readonly by: infer B } ? { readonly [N in keyof B]: (value: Key) => Row<C>[] } : unknown);

interface ManagerClass<M> {
  new (): M;
  readonly it: M;
}

/**
 * Creates the manager class of a table, with lookup methods of the given names: `refs(shopRef, { id: 'getShopRefById',
 * all: 'shopRefDict' })`. The getter `it` returns the only instance. A subclass with more methods must override `it`,
 * so that the getter has the type of the subclass.
 */
export function refs<C extends Columns, const A extends ManagerMethods<C>>(
  table: Table<C>,
  { id, all, by = {}, missing = () => null }: A,
): ManagerClass<Manager<C, A>> {
  const rows = (): Rows<Row<C>> => RefLoader.it.rows(table);
  class Mgr {
    static get it(): Mgr {
      return singleton(this);
    }

    constructor() {
      if (rows().length === 0) RefLoader.it.cameEarly(new.target);
    }

    static {
      const ways: Record<string, (key: Key) => unknown> = {};
      if (id) ways[id] = (key) => rows().get(key) ?? missing(rows(), key);
      if (all) ways[all] = () => [...rows()];
      for (const [name, column] of Object.entries(by)) ways[name] = (value) => [...rows().by(column, value)];
      Object.assign(Mgr.prototype, ways);
    }
  }
  return Mgr as unknown as ManagerClass<Manager<C, A>>;
}
