import { MathUtil } from '#framework/util/MathUtil';
import { ActivityItemUI } from '#ui/marketing/item/ActivityItem';

/** Amount of money that a celebration may pay. */
export class ActivityItem extends ActivityItemUI {
  show(money: number): void {
    this.lbScore.text = MathUtil.brief(money);
  }
}
