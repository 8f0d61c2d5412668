import type { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { CommonRewardPreviewDialogUI } from '#ui/kit/reward/CommonRewardPreviewDialog';
import type { CommonRewardItemBox } from './CommonRewardItemBox';
import { showRewardGrid } from './rewardGrid';

export interface RewardPreview {
  readonly title?: string;
  readonly desc?: string;
  readonly itemList: ItemVO[];
  /** Whether to mark all items with "×2", because rewards are doubled. */
  readonly double?: boolean;
}

/** Lists possible rewards. Callers can set the title, a description and a "×2" mark for doubled rewards. */
export class CommonRewardPreviewDialog extends view(CommonRewardPreviewDialogUI)<RewardPreview> {
  protected override updateUI(): void {
    const { lbTitle, lbDesc, listItem } = this.ui;
    const { title, desc = '', itemList, double = false } = this.args;
    lbTitle.text = title || Language.p261;
    lbDesc.text = desc;
    lbDesc.visible = desc !== '';
    listItem.renderHandler = (box: CommonRewardItemBox) => {
      box.imgDouble.visible = double;
    };
    showRewardGrid(listItem, itemList);
  }
}
