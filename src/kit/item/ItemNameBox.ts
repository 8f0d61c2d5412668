import type { ItemVO } from '#data/item/ItemVO';
import { ItemNameBoxUI } from '#ui/kit/item/ItemNameBox';

/** An item with its name, in the colour of its quality. */
export class ItemNameBox extends ItemNameBoxUI {
  /** Without an item it is an empty place. */
  set dataSource(item: ItemVO | null | undefined) {
    this.item.setData(item);
    this.lbIName.text = item?.itemName ?? '';
    if (item) this.lbIName.color = item.orderColor;
  }
}
