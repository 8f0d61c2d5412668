import { MathUtil } from '#framework/util/MathUtil';
import type { Ranked } from '#kit/cell/RankRow';
import { showPlace } from '#kit/cell/showPlace';
import { KFChallengeRankVSItemUI } from '#ui/kfContest/item/KFChallengeRankVSItem';

/** Row of the first three in a ranking. Tied players get no medal, for example while all scores are 0. */
export interface Rival extends Ranked {
  readonly place: number;
  readonly isTied: boolean;
}

export const firstThree = (rows: readonly Ranked[]): Rival[] =>
  rows.slice(0, 3).map((row) => ({ ...row, isTied: rows.filter(({ score }) => score === row.score).length > 1 }));

export class KFChallengeRankVSItem extends KFChallengeRankVSItemUI {
  set dataSource(rival: Rival) {
    const { isTied, name, place, score, title = '' } = rival;
    showPlace(this, place, !isTied);
    this.lbName.text = name;
    this.lbTitle.text = title;
    this.lbScore.text = typeof score === 'number' ? MathUtil.brief(score) : score;
  }
}
