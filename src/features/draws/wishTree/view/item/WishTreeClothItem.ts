import type { ItemVO } from '#data/item/ItemVO';
import { WishTreeClothItemUI } from '#ui/wishTree/item/WishTreeClothItem';

/** Piece of clothing that can be won at the wish tree, with a mark if the player owns it. */
export class WishTreeClothItem extends WishTreeClothItemUI {
  set dataSource(item: ItemVO) {
    this.item.setData(item);
    this.item.setLabNum('');
    this.lbName.text = item.itemName;
    this.imgHad.visible = item.getBagCount() > 0;
  }
}
