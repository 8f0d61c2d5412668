import type { ItemVO } from '#data/item/ItemVO';
import { FarmItemUI } from '#ui/farm/item/FarmItem';

const [SOME, NONE] = ['#000000', '#ff0400'];

/** List item for a seed or fertilizer. The count is red if the player has none. */
export class FarmItem extends FarmItemUI {
  set dataSource(item: ItemVO) {
    this.imgQuality.skin = item.qualitySkin;
    this.imgIcon.skin = item.getItemIcon();
    this.lbName.text = item.itemName;
    this.lbCount.text = item.getBriefCount();
    this.lbCount.color = item.count > 0 ? SOME : NONE;
  }
}
