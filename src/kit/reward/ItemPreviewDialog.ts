import type { ItemVO } from '#data/item/ItemVO';
import { ItemPreviewDialogUI } from '#ui/item/ItemPreviewDialog';
import { FilledDialog } from '../dialog/FilledDialog';
import { showGrid } from './rewardGrid';

/** What something would bring, and what has to be done for it. */
export class ItemPreviewDialog extends FilledDialog<
  ItemPreviewDialogUI,
  readonly [items: ItemVO[], condition: string]
> {
  static override readonly NAME: string = 'ItemPreviewDialog';

  protected readonly layout = ItemPreviewDialogUI;

  protected updateUI(): void {
    const [items, condition] = this.args;
    showGrid(this.ui.list, items);
    this.ui.htmlText.html = condition;
  }
}
