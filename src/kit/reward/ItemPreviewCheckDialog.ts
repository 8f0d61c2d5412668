import type { ItemVO } from '#data/item/ItemVO';
import { view } from '#framework/view/view';
import { ItemPreviewCheckDialogUI } from '#ui/kit/reward/ItemPreviewCheckDialog';
import { showRewardGrid } from './rewardGrid';

/** Lists possible rewards without further text. `ItemPreviewDialog` also shows the condition for getting them. */
export class ItemPreviewCheckDialog extends view(ItemPreviewCheckDialogUI)<readonly [items: ItemVO[]]> {
  protected override updateUI(): void {
    showRewardGrid(this.ui.list, this.args[0]);
  }
}
