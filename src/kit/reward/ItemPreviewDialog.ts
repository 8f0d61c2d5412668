import type { ItemVO } from '#data/item/ItemVO';
import { escapeText, type TextLike } from '#engine/text/markup';
import { view } from '#framework/view/view';
import { ItemPreviewDialogUI } from '#ui/kit/reward/ItemPreviewDialog';
import { showRewardGrid } from './rewardGrid';

const LINE = 56;

/** Lists possible rewards and the condition for getting them. */
export class ItemPreviewDialog extends view(ItemPreviewDialogUI)<readonly [items: ItemVO[], condition: TextLike]> {
  protected override updateUI(): void {
    const [items, condition] = this.args;
    showRewardGrid(this.ui.list, items);
    const { boxCondition, htmlText } = this.ui;
    htmlText.html = escapeText(condition);
    htmlText.boxHeight = Math.max(LINE, htmlText.contentHeight + 20);
    boxCondition.height = htmlText.boxHeight;
  }
}
