import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { single } from '#framework/single';
import { poolItemRef, talentTaskRef } from './tables';

export type TalentTaskRef = RowOf<typeof talentTaskRef>;

export const PoolItemRefMgr = refs(poolItemRef, { id: 'getPoolItemRefById', all: 'getAllRefs' });

/** The tasks of those who recruit, group by group. */
export class TalentTaskRefMgr extends refs(talentTaskRef, {
  id: 'getTalentTaskRefById',
  all: 'getAllRefs',
  by: { rowsOf: 'group' },
}) {
  static override get it(): TalentTaskRefMgr {
    return single(this);
  }

  getTalentTaskRefs = (group: number, sort: number): TalentTaskRef[] =>
    this.rowsOf(group).filter((row) => row.sort === sort);

  getTalentTaskGroupName = (group: number): string => this.rowsOf(group)[0]?.groupName ?? '';

  getTalentTaskAllGroup = (): number[] =>
    [...new Set(this.getAllRefs().map(({ group }) => group))].sort((a, b) => a - b);
}
