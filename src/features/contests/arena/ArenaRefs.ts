import { refs } from '#data/ref/refs';
import { singleton } from '#framework/singleton';
import { arenaPartitionRef, arenaRankRef, arenaRankRewardRef } from './tables';

export const ArenaRankRefMgr = refs(arenaRankRef, { id: 'getArenaRankRefById', all: 'getAllRefs' });
export const ArenaPartitionRefMgr = refs(arenaPartitionRef, { id: 'getArenaPartitionRefById', all: 'getAllRefs' });

/** A row has three keys: its reward, the age of the server, and its place in the list. */
export class ArenaRankRewardRefMgr extends refs(arenaRankRewardRef, { id: 'rowOf', all: 'getAllRefs' }) {
  static override get it(): ArenaRankRewardRefMgr {
    return singleton(this);
  }

  getArenaRankRewardRefById = (refId: number, serverOpenDays: number, sort: number) =>
    this.rowOf(`${refId}_${serverOpenDays}_${sort}`);
}
