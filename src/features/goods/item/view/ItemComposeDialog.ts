import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemComposeRef } from '#data/ref/tables/ItemRefs';
import { ItemChangeDialog } from './ItemChangeDialog';

/** Composes items by a recipe. */
export class ItemComposeDialog extends ItemChangeDialog<readonly [recipe: ItemComposeRef]> {
  protected get recipe() {
    const [{ consumeGoods, targetGoods }] = this.args;
    return [ItemUtils.design2itemList(consumeGoods)[0]!, ItemUtils.design2itemList(targetGoods)[0]] as const;
  }

  protected use(count: number): Promise<unknown> {
    return ItemProxy.re.sendItemCompound(this.args[0].refId, count);
  }
}
