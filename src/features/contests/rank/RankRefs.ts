import { refs } from '#data/ref/refs';
import { rankSortRef, rankWorshipCountRef } from './tables';

export const RankSortRefMgr = refs(rankSortRef, { id: 'getRankSortRefById', all: 'getAllRefs' });
export const RankWorshipCountRefMgr = refs(rankWorshipCountRef, {
  id: 'getRankWorshipCountRefById',
  all: 'getAllRefs',
  by: { getRefsOfBoard: 'type' },
});
