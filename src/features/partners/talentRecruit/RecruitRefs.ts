import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { PoolRefMgr } from '#data/ref/tables/CommonRefs';
import { singleton } from '#framework/singleton';
import { poolItemRef, talentTaskRef } from './tables';

export type TalentTaskRef = RowOf<typeof talentTaskRef>;

export const PoolItemRefMgr = refs(poolItemRef, { id: 'getPoolItemRefById', all: 'getAllRefs' });

/** All prizes in the given lottery pools. */
export function poolPrizes(pools: readonly number[]): ItemVO[] {
  const classes = PoolRefMgr.it.getAllRefs().filter(({ poolRefId }) => pools.includes(poolRefId));
  const ids = new Set(classes.map(({ classRefId }) => classRefId));
  return PoolItemRefMgr.it
    .getAllRefs()
    .filter(({ classRefId }) => ids.has(classRefId))
    .flatMap(({ itemRefId }) => ItemUtils.design2itemList(itemRefId));
}

/** Recruiting tasks of a new player's first week. Each group has its own tab. */
export class TalentTaskRefMgr extends refs(talentTaskRef, {
  id: 'getTalentTaskRefById',
  all: 'getAllRefs',
  by: { rowsOf: 'group' },
}) {
  static override get it(): TalentTaskRefMgr {
    return singleton(this);
  }

  getTalentTaskRefs = (group: number, sort: number): TalentTaskRef[] =>
    this.rowsOf(group).filter((row) => row.sort === sort);

  getTalentTaskGroupName = (group: number): string => this.rowsOf(group)[0]?.groupName ?? '';

  getTalentTaskAllGroup = (): number[] =>
    [...new Set(this.getAllRefs().map(({ group }) => group))].sort((a, b) => a - b);
}
