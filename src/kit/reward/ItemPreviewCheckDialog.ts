import type { ItemVO } from '#data/item/ItemVO';
import { ItemPreviewCheckDialogUI } from '#ui/item/ItemPreviewCheckDialog';
import { FilledDialog } from '../dialog/FilledDialog';
import { showGrid } from './rewardGrid';

/** What something would bring. */
export class ItemPreviewCheckDialog extends FilledDialog<ItemPreviewCheckDialogUI, readonly [items: ItemVO[]]> {
  static override readonly NAME: string = 'ItemPreviewCheckDialog';

  protected readonly layout = ItemPreviewCheckDialogUI;

  protected updateUI(): void {
    showGrid(this.ui.list, this.args[0]);
  }
}
