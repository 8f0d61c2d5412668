import type { Dictionary } from '#framework/util/Dictionary';
import { RefLoader } from './RefLoader';
import type { Columns, Row, Table } from './table';

export class RefTable<R> {
  constructor(protected readonly dict: Dictionary<R>) {
    if (dict.isEmpty()) RefLoader.it.cameEarly(new.target as unknown as new () => unknown);
  }
}

type Key = number | string;
type Manager<R, ById extends string, All extends string> = new () => RefTable<R> &
  Record<ById, (key: Key) => R | null> &
  Record<All, () => R[]>;

/**
 * The manager of a table keyed by its key columns: a look-up under the name `byId`, and a list in the order of the
 * keys under the name `all`. `missing` answers for a key without a row.
 */
export function refMgr<C extends Columns, ById extends string, All extends string = never>(
  table: Table<C>,
  byId: ById,
  all?: All,
  missing: (rows: Dictionary<Row<C>>, key: Key) => Row<C> | null = () => null,
): Manager<Row<C>, ById, All> {
  class Mgr extends RefTable<Row<C>> {
    constructor() {
      super(RefLoader.it.gainDict(table));
    }
  }
  const methods: Record<string, (this: { dict: Dictionary<Row<C>> }, key: Key) => unknown> = {
    [byId](key) {
      return this.dict.get(key) ?? missing(this.dict, key);
    },
  };
  if (all) {
    methods[all] = function () {
      return this.dict.values();
    };
  }
  Object.assign(Mgr.prototype, methods);
  return Mgr as unknown as Manager<Row<C>, ById, All>;
}
