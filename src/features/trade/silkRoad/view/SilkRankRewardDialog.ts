import { ItemUtils } from '#data/item/ItemUtils';
import { view } from '#framework/view/view';
import { SilkRankRewardDialogUI } from '#ui/silkRoad/SilkRankRewardDialog';
import { SilkRoadRefMgr } from '../SilkRoadRefMgr';

/** What the places of a week bring. */
export class SilkRankRewardDialog extends view(SilkRankRewardDialogUI) {
  protected override onInitUI(): void {
    this.ui.timeLine.untilMonday();
    this.ui.listItem.array = SilkRoadRefMgr.it
      .getRankRewardRefs()
      .map(({ desc, reward }) => ({ places: desc, rewards: ItemUtils.design2itemList(reward) }));
  }
}
