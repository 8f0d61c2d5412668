import { ItemProxy } from '#data/item/ItemProxy';
import type { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { CmdCode } from '#protocol/codes';
import { ItemUseDialogUI } from '#ui/item/ItemUseDialog';
import { ItemNumChangeBase } from './ItemNumChangeBase';

/** Uses or sells a number of one item. */
export abstract class ItemCountDialog<A> extends ItemNumChangeBase<ItemUseDialogUI, A> {
  protected code = CmdCode.ItemUse;

  override init(): void {
    this.toDialog();
    this.setViewComponent(new ItemUseDialogUI());
  }

  protected override changeItemVO(item: ItemVO, max?: number): void {
    const { uiItem, lblName, lblNum, lblDesc } = this.ui;
    uiItem.setData(item);
    uiItem.setLabNum('');
    lblName.text = item.itemName;
    lblName.color = item.orderColor;
    lblNum.text = `${Language.p492}: ${item.getBriefBagCount()}`;
    lblDesc.text = item.itemDesc;
    super.changeItemVO(item, max);
  }

  /** What the chosen number brings: an item's icon and how much of it. */
  protected showGain(icon: string | number, count: number): void {
    const { boxGain, imgGain, labGainNum } = this.ui;
    boxGain.visible = count > 0;
    imgGain.skin = PathUtil.getItem(icon);
    labGainNum.text = MathUtil.brief(count);
  }

  protected use(count: number): Promise<void> {
    return ItemProxy.re.sendItemUse(this.item.itemRefId, count);
  }
}
