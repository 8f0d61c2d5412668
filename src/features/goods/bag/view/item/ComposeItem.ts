import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { ItemComposeRef } from '#data/ref/tables/ItemRefs';
import { eITEM_SHOW_COUNT_TYPE } from '#framework/enums/items';
import { MathUtil } from '#framework/util/MathUtil';
import { pushView } from '#kit/view/tap';
import { ComposeItemUI } from '#ui/bag/item/ComposeItem';

/** Row of the bag's recipe list. */
export class ComposeItem extends ComposeItemUI {
  private recipe: ItemComposeRef | null = null;

  constructor() {
    super();
    this.item.showCountType = eITEM_SHOW_COUNT_TYPE.custom;
    this.btn.clickHandler = () => pushView(this.btn, 'ItemComposeDialog', [this.recipe!]);
  }

  get dataSource(): ItemComposeRef | null {
    return this.recipe;
  }

  set dataSource(recipe: ItemComposeRef) {
    this.recipe = recipe;
    this.update(recipe);
  }

  private update({ consumeGoods, targetGoods }: ItemComposeRef): void {
    const [target] = ItemUtils.design2itemList(targetGoods);
    const [source] = ItemUtils.design2itemList(consumeGoods);
    this.item.setData(target);
    this.lblName.text = target?.itemName ?? '';
    this.lblName.color = target?.orderColor ?? '';
    const owned = source?.getBagCount() ?? 0;
    const need = source?.count ?? 0;
    this.imgNeed.skin = source?.getItemIcon() ?? '';
    this.bar.value = owned / need;
    this.lblNeed.text = `${MathUtil.brief(owned)}/${need}`;
    const isReady = ItemUtils.isCostEnough(consumeGoods);
    this.btn.gray = !isReady;
    RPMgr.setIcon(isReady, this.btn);
  }
}
