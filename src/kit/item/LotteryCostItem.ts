import { colour } from '#assets/art/tokens';
import { ItemVO } from '#data/item/ItemVO';
import type { Goods } from '#data/item/rewardText';
import type { Node } from '#engine/Node';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { LotteryCostItemUI } from '#ui/kit/item/LotteryCostItem';

/** Cost of a lottery draw: tickets, a currency that replaces missing tickets, or both. */
export class LotteryCostItem extends LotteryCostItemUI {
  setData(first: Goods, second: Goods, withText = true): void {
    this.lbDesc.visible = withText;
    show(first, this.boxFirst, this.imgFirst, this.lbFirst);
    show(second, this.boxSecond, this.imgSecond, this.lbSecond);
  }
}

function show({ id, count }: Goods, box: Node, icon: Image, label: Label): void {
  box.visible = count > 0;
  if (count <= 0) return;
  const item = new ItemVO(id, count);
  icon.skin = item.getItemIcon();
  label.text = item.getBriefCount();
  label.color = item.getBagCount() < count ? colour.bad : colour.ink;
}
