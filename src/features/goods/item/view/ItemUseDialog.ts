import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { eUSE_DECOMPOSE } from '#framework/enums/items';
import { Language } from '#framework/Language';
import { ItemNumChangeBase } from './ItemNumChangeBase';

export type ItemUseArgs = readonly [item: ItemVO, mode?: eUSE_DECOMPOSE];

/** Lets the player use several copies of an item or, if `mode` is `decompose`, sell them. */
export class ItemUseDialog extends ItemNumChangeBase<ItemUseArgs> {
  static override readonly NAME: string = 'ItemUseDialog';

  private get isSale(): boolean {
    return this.args[1] === eUSE_DECOMPOSE.decompose;
  }

  protected override get action(): string {
    return this.isSale ? Language.p493 : super.action;
  }

  protected override updateUI(): void {
    this.ui.lbTitle.text = this.isSale ? Language.p502 : Language.p499;
    this.changeItemVO(this.args[0]);
  }

  protected override gainOf(count: number): ItemVO | undefined {
    return this.isSale ? ItemUtils.itemSell([new ItemVO(this.item.itemRefId, count)])[0] : undefined;
  }

  protected override use(count: number): Promise<unknown> {
    return this.isSale ? ItemProxy.re.sendItemSale(this.item.itemRefId, count) : super.use(count);
  }
}
