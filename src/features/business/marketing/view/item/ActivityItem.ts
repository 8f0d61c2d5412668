import { MathUtil } from '#framework/util/MathUtil';
import { ActivityItemUI } from '#ui/marketing/item/ActivityItem';

/** Label for an amount of money that a celebration may pay. */
export class ActivityItem extends ActivityItemUI {
  show(money: number): void {
    this.lbScore.text = MathUtil.brief(money);
  }
}
