/*
 * Provides lookups for the arena tables, by id or as a whole list; weekly rewards add a lookup by
 * three columns.
 */
import { refs } from '#data/ref/refs';
import { singleton } from '#framework/singleton';
import { arenaPartitionRef, arenaRankRef, arenaRankRewardRef } from './tables';

export const ArenaRankRefMgr = refs(arenaRankRef, { id: 'getArenaRankRefById', all: 'getAllRefs' });
export const ArenaPartitionRefMgr = refs(arenaPartitionRef, { id: 'getArenaPartitionRefById', all: 'getAllRefs' });

/** Looks up weekly arena rewards by the columns `refId`, `serverOpenDays` and `sort`. */
export class ArenaRankRewardRefMgr extends refs(arenaRankRewardRef, { id: 'rowOf', all: 'getAllRefs' }) {
  static override get it(): ArenaRankRewardRefMgr {
    return singleton(this);
  }

  /**
   * The row id joins the columns in this order: 3, 7 and 1 look up `3_7_1`.
   */
  getArenaRankRewardRefById = (refId: number, serverOpenDays: number, sort: number) =>
    this.rowOf(`${refId}_${serverOpenDays}_${sort}`);
}
