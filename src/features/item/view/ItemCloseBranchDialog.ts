import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { CmdCode } from '#protocol/codes';
import { ItemChangeDialog } from './ItemComposeDialog';

/** Splits an item into what it is worth. */
export class ItemCloseBranchDialog extends ItemChangeDialog<readonly [item: ItemVO]> {
  static override readonly NAME: string = 'ItemCloseBranchDialog';
  protected readonly code = CmdCode.ItemSplit;

  protected override onInitUI(): void {
    const [item] = this.args;
    this.source = new ItemVO(item.itemRefId, 1);
    this.target = ItemUtils.design2itemList(item.getItemConfig()?.price)[0] ?? this.target;
    this.ui.lbTitle.text = Language.p494;
    this.ui.btnUse.label = Language.p494;
    super.onInitUI();
  }

  protected override updateUI(): void {
    super.updateUI();
    if (this.source.getBagCount() <= 0) this.destroy();
  }

  protected use(count: number): Promise<void> {
    return ItemProxy.re.sendItemSplit(ItemUtils.setItemSplitVOs([new ItemVO(this.source.itemRefId, count)]));
  }
}
