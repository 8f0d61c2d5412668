import { single } from '#framework/single';
import type { Dictionary } from '#framework/util/Dictionary';
import { RefLoader } from './RefLoader';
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
  readonly missing?: (rows: Dictionary<Row<C>>, key: Key) => Row<C> | null;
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
 * The manager of a table, made when it is first asked: `refs(shopRef, { id: 'getShopRefById', all: 'shopRefDict' })`.
 * One that answers more extends it, with an `it` of its own.
 */
export function refs<C extends Columns, const A extends Asked<C>>(
  table: Table<C>,
  { id, all, by = {}, missing = () => null }: A,
): ManagerClass<Manager<C, A>> {
  class Mgr {
    static get it(): Mgr {
      return single(this);
    }

    private readonly rows = RefLoader.it.gainDict(table);
    private readonly groups = new Map<string, Map<string, Row<C>[]>>();

    constructor() {
      if (this.rows.isEmpty()) RefLoader.it.cameEarly(new.target);
    }

    static {
      const ways: Record<string, (this: Mgr, key: Key) => unknown> = {};
      if (id)
        ways[id] = function (key) {
          return this.rows.get(key) ?? missing(this.rows, key);
        };
      if (all)
        ways[all] = function () {
          return this.rows.values();
        };
      for (const [name, column] of Object.entries(by)) {
        ways[name] = function (value) {
          return [...(this.groupBy(column).get(String(value)) ?? [])];
        };
      }
      Object.assign(Mgr.prototype, ways);
    }

    private groupBy(column: keyof C & string): Map<string, Row<C>[]> {
      const known = this.groups.get(column);
      if (known) return known;
      const groups = new Map<string, Row<C>[]>();
      this.groups.set(column, groups);
      for (const row of this.rows.values()) {
        const value = String(row[column]);
        const group = groups.get(value);
        if (group) group.push(row);
        else groups.set(value, [row]);
      }
      return groups;
    }
  }
  return Mgr as unknown as ManagerClass<Manager<C, A>>;
}
