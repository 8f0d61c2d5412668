import { view } from '#framework/view/view';
import { parseRankPrize, showRankRewards } from '#kit/view/bindRankPage';
import { SilkRankRewardDialogUI } from '#ui/silkRoad/SilkRankRewardDialog';
import { SilkRoadRefMgr } from '../SilkRoadRefMgr';

/** Rewards by rank of the weekly ranking. */
export class SilkRankRewardDialog extends view(SilkRankRewardDialogUI) {
  protected override onInitUI(): void {
    this.ui.timeLine.untilMonday();
    showRankRewards(this.ui.listItem, {
      bands: SilkRoadRefMgr.it.getRankRewardRefs().map((row) => ({ ...parseRankPrize(row), name: row.desc })),
    });
  }
}
