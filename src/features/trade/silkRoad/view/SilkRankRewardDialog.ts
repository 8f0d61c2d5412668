import { view } from '#framework/view/view';
import { rankPrize, rankRewards } from '#kit/view/rankPage';
import { SilkRankRewardDialogUI } from '#ui/silkRoad/SilkRankRewardDialog';
import { SilkRoadRefMgr } from '../SilkRoadRefMgr';

/** Rewards by rank of the weekly ranking. */
export class SilkRankRewardDialog extends view(SilkRankRewardDialogUI) {
  protected override onInitUI(): void {
    this.ui.timeLine.untilMonday();
    rankRewards(this.ui.listItem, {
      bands: SilkRoadRefMgr.it.getRankRewardRefs().map((row) => ({ ...rankPrize(row), name: row.desc })),
    });
  }
}
