import { MathUtil } from '#framework/util/MathUtil';
import { ActivityItemUI } from '#ui/marketing/item/ActivityItem';

/** What a celebration may bring. */
export class ActivityItem extends ActivityItemUI {
  show(money: number): void {
    this.lbScore.text = MathUtil.brief(money);
  }
}
