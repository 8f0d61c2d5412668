import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import type { RankEntry } from '#kit/cell/RankRow';
import { bindRankPage, type RankingData } from '#kit/view/bindRankPage';
import { RankActivityDialogUI } from '#ui/rank/RankActivityDialog';
import { clothesOf } from '../clothesOf';
import { RankProxy } from '../RankProxy';
import { ownRankEntry, rankEntryOf } from './ranked';

/** Ranking of an activity, with the time left. */
export class RankActivityDialog extends view(RankActivityDialogUI, eOpenRefId.rank)<
  readonly [kind: number, endTime: number]
> {
  protected override onInitUI(): void {
    const [kind, endTime] = this.args;
    this.ui.timeLine.until(endTime);
    bindRankPage(this.ui, [{ label: '', load: () => load(kind) }]);
  }
}

async function load(kind: number): Promise<RankingData> {
  const { re } = RankProxy;
  const counted = (one: RankEntry): RankEntry => ({ ...one, score: `${Language.clothingPoints} ${one.score}` });
  await re.sendRankInfo(kind);
  return {
    rows: re.rankList(kind).map((row) => ({
      ...counted(rankEntryOf(row)),
      honour: row.getDesignation(),
      clothes: () => clothesOf(row),
    })),
    own: counted(ownRankEntry(re.myRankVO(kind))),
  };
}
