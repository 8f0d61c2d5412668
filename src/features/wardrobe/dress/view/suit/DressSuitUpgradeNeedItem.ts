import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import type { PointerEvent } from '#engine/Stage';
import { DressSuitUpgradeNeedItemUI } from '#ui/dress/suit/DressSuitUpgradeNeedItem';

/** Material that the player gets for duplicate clothes. A tap shows the details and sources of the material. */
export class DressSuitUpgradeNeedItem extends DressSuitUpgradeNeedItemUI {
  override $varName = 'DressSuitUpgradeNeedItem2';
  private item: ItemVO | null = null;

  constructor() {
    super();
    this.on('click', this, (tap: PointerEvent) =>
      ItemUtils.showCustomItemDetailFrom(this.item!, 'DressSuitUpgradeView', tap),
    );
  }

  set dataSource(item: ItemVO) {
    this.setData(item);
  }

  setData(item: ItemVO): void {
    this.item = item;
    this.imgIcon.skin = item.getItemIcon();
    this.txtName.text = item.itemName;
  }
}
