import type { RowOf } from '#data/ref/table';
import { ERankClassifyType, RankSortRefMgr } from './RankRefs';
import type { rankSortRef } from './tables';

/** Which boards a screen shows. */
export const RankUtils = {
  /** Those of a kind in their order, without one that has a screen of its own. */
  getRnkSort(group = ERankClassifyType.None, except = 0): RowOf<typeof rankSortRef>[] {
    return RankSortRefMgr.it
      .getAllRefs()
      .filter(({ type, refId }) => type === group && refId !== except)
      .sort((a, b) => a.sort - b.sort);
  },

  /** Where a board stands among them; nowhere when it is none of them. */
  getTypeIndex(kind: number, group?: ERankClassifyType, except?: number): number | undefined {
    const index = RankUtils.getRnkSort(group, except).findIndex(({ refId }) => refId === kind);
    return index < 0 ? undefined : index;
  },
};
