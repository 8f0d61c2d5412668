import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { ItemChangeDialog } from './ItemChangeDialog';

/** Dialog that splits items into materials. The column `price` of an item lists its materials. */
export class ItemCloseBranchDialog extends ItemChangeDialog<readonly [item: ItemVO]> {
  static override readonly NAME: string = 'ItemCloseBranchDialog';

  protected get recipe() {
    const one = new ItemVO(this.args[0].itemRefId, 1);
    return [one, ItemUtils.itemSell([one])[0]] as const;
  }

  protected override onInitUI(): void {
    super.onInitUI();
    const { lbTitle, btnUse } = this.ui;
    lbTitle.text = Language.p494;
    btnUse.label = Language.p494;
  }

  protected override updateUI(): void {
    super.updateUI();
    if (this.source.getBagCount() <= 0) this.destroy();
  }

  protected use(count: number): Promise<unknown> {
    return ItemProxy.re.sendItemSplit(ItemUtils.setItemSplitVOs([new ItemVO(this.source.itemRefId, count)]));
  }
}
