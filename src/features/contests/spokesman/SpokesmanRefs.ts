import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import { findWealthPoints, wealthRankHonours } from './SpokesmanRules';
import * as tables from './tables';

type RankRow = RowOf<typeof tables.spokesmanRankRef>;
type RewardRow = RowOf<typeof tables.spokesmanRewardRef>;

export const SpokesmanCountRefMgr = refs(tables.spokesmanCountRef, { id: 'getRefById', all: 'getAllRefs' });

export class SpokesmanRewardRefMgr extends refs(tables.spokesmanRewardRef, { all: 'getAllRefs' }) {
  static override get it(): SpokesmanRewardRefMgr {
    return singleton(this);
  }

  /** Returns the honours for rank 1 in the wealth ranking: the spokesman's avatar frame, chat bubble and title. */
  getFirst = (): RewardRow => this.getAllRefs()[0]!;
  /** Returns the last rank of the wealth ranking that brings an avatar frame, chat bubble or title. */
  getMaxLv = (): number => this.getAllRefs().at(-1)?.max ?? 0;
  /** Id of the title for a rank in the wealth ranking; -1 for none. */
  getDesignationByLv = (place: number): number => wealthRankHonours(place)?.designation ?? -1;
}

/** Wealth points that players win for their ranks in contests. */
export class SpokesmanRankRefMgr extends refs(tables.spokesmanRankRef, { by: { getRefsByType: 'type' } }) {
  static override get it(): SpokesmanRankRefMgr {
    return singleton(this);
  }

  getRefByType = (contest: number, place: number): RankRow | null => findWealthPoints(contest, place);
  getRefByNewType = (contest: number, min: number, max: number): RankRow | null =>
    this.getRefsByType(contest).find((row) => row.min === min && row.max === max) ?? null;
}
