import { refs } from '#data/ref/refs';
import { rankSortRef } from './tables';

/** The kinds of leaderboards, by `type`. */
export enum ERankClassifyType {
  None = 1,
  Industry = 2,
}

export const RankSortRefMgr = refs(rankSortRef, { id: 'getRankSortRefById', all: 'getAllRefs' });
