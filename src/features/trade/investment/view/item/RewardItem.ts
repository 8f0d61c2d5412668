import { colour } from '#assets/art/tokens';
import type { ItemVO } from '#data/item/ItemVO';
import { MathUtil } from '#framework/util/MathUtil';
import { RewardItemUI } from '#ui/investment/item/RewardItem';

const MOST = 3;

/** Compact row of up to six items with their counts, such as a project's rewards or its cost. */
export class RewardItem extends RewardItemUI {
  update(items: readonly ItemVO[], most = MOST): void {
    for (const [i, box] of [this.box0, this.box1, this.box2, this.box3, this.box4, this.box5].entries()) {
      const item = i < most ? items[i] : undefined;
      box.visible = item !== undefined;
      box.imgIcon.skin = item?.getItemIcon() ?? '';
      box.lbCount.text = item ? MathUtil.brief(item.count) : '';
      box.lbCount.color = colour.ink;
    }
  }
}
