import { refs } from '#data/ref/refs';
import { rankActivityTitleRef } from './tables';

export const RankActivityTitleRefMgr = refs(rankActivityTitleRef, {
  id: 'getRankActivityTitleRefById',
  all: 'getAllRefs',
});
