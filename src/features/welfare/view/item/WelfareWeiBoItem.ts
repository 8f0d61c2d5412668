/*
 * Shows one promised reward as an icon on a background for its quality, with name and count.
 * `dataSource` hands the item to `setData`, which keeps it for the tap that opens its details.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import type { PointerEvent } from '#engine/Stage';
import { PathUtil } from '#framework/util/PathUtil';
import { WelfareWeiBoItemUI } from '#ui/welfare/item/WelfareWeiBoItem';
import { pushRewardText } from '../push';

/** One of the things that an invitation promises. */
export class WelfareWeiBoItem extends WelfareWeiBoItemUI {
  override $varName = 'WelfareWeiBoItem';
  private item: ItemVO | null = null;

  constructor() {
    super();
    // `item` is null until the first `setData`, and a tap does nothing until then.
    this.on('click', this, (tap: PointerEvent) => this.item && ItemUtils.showCustomItemDetail(this.item, { tap }));
  }

  set dataSource(item: ItemVO | undefined) {
    if (item) this.setData(item);
  }

  setData(item: ItemVO): void {
    this.item = item;
    this.imgItemQuality.skin = PathUtil.getItemQualityBg(item.order);
    this.imgItem.skin = item.getItemIcon();
    this.lbItem.text = pushRewardText(item);
  }
}
