/*
 * Shows one promised reward as an icon with its name and count. `dataSource` hands the item to
 * `setData`, which keeps it for the tap that opens its details.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import type { PointerEvent } from '#engine/Stage';
import { WelfarePushItemUI } from '#ui/welfare/item/WelfarePushItem';
import { pushRewardText } from '../push';

/** One of the things that an invitation promises. */
export class WelfarePushItem extends WelfarePushItemUI {
  override $varName = 'WelfarePushItem';
  private item: ItemVO | null = null;

  constructor() {
    super();
    this.on('click', this, (tap: PointerEvent) => this.item && ItemUtils.showCustomItemDetail(this.item, { tap }));
  }

  set dataSource(item: ItemVO | undefined) {
    // An undefined item is ignored, so the last one stays visible and tappable.
    if (item) this.setData(item);
  }

  setData(item: ItemVO): void {
    this.item = item;
    this.imgItem.skin = item.getItemIcon();
    this.lbItem.text = pushRewardText(item);
  }
}
