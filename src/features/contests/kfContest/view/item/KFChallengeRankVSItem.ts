import { MathUtil } from '#framework/util/MathUtil';
import type { RankEntry } from '#kit/cell/RankRow';
import { showRankMedal } from '#kit/cell/showRankMedal';
import { KFChallengeRankVSItemUI } from '#ui/kfContest/item/KFChallengeRankVSItem';

/** Row for one of the top three in a ranking. Rows with equal scores (`isTied`) are shown without a medal. */
export interface TopThreeRow extends RankEntry {
  readonly place: number;
  readonly isTied: boolean;
}

/** First three rows of a sorted ranking. A row is also marked as tied if a lower row has the same score. */
export const topThree = (rows: readonly RankEntry[]): TopThreeRow[] =>
  rows.slice(0, 3).map((row) => ({ ...row, isTied: rows.filter(({ score }) => score === row.score).length > 1 }));

export class KFChallengeRankVSItem extends KFChallengeRankVSItemUI {
  set dataSource(rival: TopThreeRow) {
    const { isTied, name, place, score, title = '' } = rival;
    showRankMedal(this, place, !isTied);
    this.lbName.text = name;
    this.lbTitle.text = title;
    this.lbScore.text = typeof score === 'number' ? MathUtil.brief(score) : score;
  }
}
