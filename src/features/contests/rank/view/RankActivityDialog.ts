import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import type { Ranked } from '#kit/cell/RankRow';
import { type Board, rankPage } from '#kit/view/rankPage';
import { RankActivityDialogUI } from '#ui/rank/RankActivityDialog';
import { clothesOf } from '../clothesOf';
import { RankProxy } from '../RankProxy';
import { ownRanked, rankedOf } from './ranked';

/** Ranking of an activity, with the time left. */
export class RankActivityDialog extends view(RankActivityDialogUI, eOpenRefId.rank)<
  readonly [kind: number, endTime: number]
> {
  protected override onInitUI(): void {
    const [kind, endTime] = this.args;
    this.ui.timeLine.until(endTime);
    rankPage(this.ui, [{ label: '', load: () => load(kind) }]);
  }
}

async function load(kind: number): Promise<Board> {
  const { re } = RankProxy;
  const counted = (one: Ranked): Ranked => ({ ...one, score: `${Language.clothingPoints} ${one.score}` });
  await re.sendRankInfo(kind);
  return {
    rows: re.rankList(kind).map((row) => ({
      ...counted(rankedOf(row)),
      honour: row.getDesignation(),
      clothes: () => clothesOf(row),
    })),
    own: counted(ownRanked(re.myRankVO(kind))),
  };
}
