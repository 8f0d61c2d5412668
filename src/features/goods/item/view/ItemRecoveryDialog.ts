import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { type Callback, call } from '#engine/Handler';
import { view } from '#framework/view/view';
import { showRewardGrid } from '#kit/reward/rewardGrid';
import { ItemRecoveryDialogUI } from '#ui/item/ItemRecoveryDialog';

/** Arguments of `ItemRecoveryDialog`: items to sell, callback that sells them, and texts that replace the defaults. */
export type RecoveryArgs = readonly [
  items: readonly ItemVO[],
  confirm: Callback,
  title?: string,
  count?: string,
  description?: string,
];

/** Asks the player to confirm the sale of items, and shows what the player gets for them. */
export class ItemRecoveryDialog extends view(ItemRecoveryDialogUI)<RecoveryArgs> {
  protected override updateUI(): void {
    const { lbTitle, labCount, txtDesc, listItem, btnSuc, btnCancel } = this.ui;
    const [items, confirm, title, count, description] = this.args;
    lbTitle.text = title ?? lbTitle.text;
    labCount.text = count ?? labCount.text;
    txtDesc.text = description ?? txtDesc.text;
    showRewardGrid(listItem, ItemUtils.itemSell(items));
    btnCancel.clickHandler = () => this.destroy();
    btnSuc.clickHandler = () => {
      call(confirm);
      this.destroy();
    };
  }
}
