import type { ItemVO } from '#data/item/ItemVO';
import { ItemNameBoxUI } from '#ui/kit/item/ItemNameBox';

/** An item with its name, in the colour of its quality. */
export class ItemNameBox extends ItemNameBoxUI {
  override $varName = 'ItemNameBox';

  set dataSource(item: ItemVO | undefined) {
    if (!item) return;
    this.item.setData(item);
    this.lbIName.text = item.itemName;
    this.lbIName.color = item.orderColor;
  }
}
