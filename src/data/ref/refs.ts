import { singleton } from '#framework/singleton';
import { RefLoader } from './RefLoader';
import type { Rows } from './rows';
import type { Columns, Row, Table } from './table';

type Key = number | string;

/** What a table's manager is asked for, under the names that its callers know. */
interface Asked<C> {
  /** The row of a key, or nothing. */
  readonly id?: string;
  /** All rows in the order of the keys. */
  readonly all?: string;
  /** The rows that hold a value in a column: `{ getShopItems: 'shopId' }`. */
  readonly by?: Readonly<Record<string, keyof C & string>>;
  /** Answers for a key without a row. */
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
 * `rows` under the names that a table's callers know: `refs(shopRef, { id: 'getShopRefById', all: 'shopRefDict' })`.
 * A manager that answers more extends it, with an `it` of its own.
 */
export function refs<C extends Columns, const A extends Asked<C>>(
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
