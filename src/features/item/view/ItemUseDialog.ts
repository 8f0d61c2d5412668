import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { eUSE_DECOMPOSE } from '#framework/enums/items';
import { Language } from '#framework/Language';
import { CmdCode } from '#protocol/codes';
import { ItemCountDialog } from './ItemCountDialog';

export type ItemUseArgs = readonly [item: ItemVO, mode?: eUSE_DECOMPOSE];

/** Uses or sells. */
export class ItemUseDialog extends ItemCountDialog<ItemUseArgs> {
  static override readonly NAME: string = 'ItemUseDialog';

  private get isSale(): boolean {
    return this.args[1] === eUSE_DECOMPOSE.decompose;
  }

  protected override onInitUI(): void {
    super.onInitUI();
    const { lbTitle, btnUse } = this.ui;
    lbTitle.text = this.isSale ? Language.p502 : Language.p499;
    btnUse.label = this.isSale ? Language.p493 : Language.p501;
    if (this.isSale) this.code = CmdCode.ItemSale;
    this.changeItemVO(this.args[0]);
  }

  protected override onCount(): void {
    const [price] = this.isSale ? ItemUtils.design2itemList(this.item.getItemConfig()?.price) : [];
    this.showGain(price?.getItemConfig()?.icon ?? '', (price?.count ?? 0) * this.ui.uiCount.count);
  }

  protected override use(count: number): Promise<void> {
    return this.isSale ? ItemProxy.re.sendItemSale(this.item.itemRefId, count) : super.use(count);
  }
}
