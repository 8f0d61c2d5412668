import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import { fashionCompetitionRef, fashionCompetitionRewardRef, fashionCompetitionRoundRef } from './tables';

export type CompetitionRound = RowOf<typeof fashionCompetitionRoundRef>;

export const FashionCompetitionRoundRefMgr = refs(fashionCompetitionRoundRef, {
  id: 'getFashionCompetitionRoundRefRefById',
});

export const FashionCompetitionRewardRefMgr = refs(fashionCompetitionRewardRef, {
  id: 'getFashionCompetitionRewardRefById',
  all: 'getRefs',
});

export class FashionCompetitionRefMgr extends refs(fashionCompetitionRef, { id: 'rowOf' }) {
  static override get it(): FashionCompetitionRefMgr {
    return singleton(this);
  }

  getFashionCompetitionRef(): RowOf<typeof fashionCompetitionRef> {
    return this.rowOf(1)!;
  }
}
