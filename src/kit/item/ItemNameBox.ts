import type { ItemVO } from '#data/item/ItemVO';
import { ItemNameBoxUI } from '#ui/kit/item/ItemNameBox';

/** Item with its name, in the colour of its quality. */
export class ItemNameBox extends ItemNameBoxUI {
  /** Shows an empty frame if there is no item. */
  set dataSource(item: ItemVO | null | undefined) {
    this.item.setData(item);
    this.lbIName.text = item?.itemName ?? '';
    if (item) this.lbIName.color = item.orderColor;
  }
}
