import { view } from '#framework/view/view';
import { parseRankPrize, showRankRewards } from '#kit/view/bindRankPage';
import { SilkRankRewardDialogUI } from '#ui/silkRoad/SilkRankRewardDialog';
import { SilkRoadRefMgr } from '../SilkRoadRefMgr';

/** Lists the rewards for each rank in the weekly ranking by trade profit. */
export class SilkRankRewardDialog extends view(SilkRankRewardDialogUI) {
  protected override onInitUI(): void {
    this.ui.timeLine.untilMonday();
    showRankRewards(this.ui.listItem, {
      bands: SilkRoadRefMgr.it.getRankRewardRefs().map((row) => ({ ...parseRankPrize(row), name: row.desc })),
    });
  }
}
