import type { ItemVO } from '#data/item/ItemVO';
import { view } from '#framework/view/view';
import { ItemPreviewCheckDialogUI } from '#ui/kit/reward/ItemPreviewCheckDialog';
import { showRewardGrid } from './rewardGrid';

/** Dialog with a list of rewards that the player can get. */
export class ItemPreviewCheckDialog extends view(ItemPreviewCheckDialogUI)<readonly [items: ItemVO[]]> {
  protected override updateUI(): void {
    showRewardGrid(this.ui.list, this.args[0]);
  }
}
