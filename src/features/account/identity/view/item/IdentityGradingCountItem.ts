import { ease } from '#engine/ease';
import { tweenFrom } from '#engine/Tween';
import { IdentityGradingCountItemUI } from '#ui/identity/item/IdentityGradingCountItem';
import type { CurrShowVO } from '../../IdentityUtil';

const SLIDE_MS = 400;
const ROLL_MS = 250;

/** Row of a promotion dialog: a value before and after the promotion. */
export class IdentityGradingCountItem extends IdentityGradingCountItemUI {
  set dataSource(row: CurrShowVO) {
    this.labName.text = row.name;
    this.labCount.text = row.countOne;
    this.labCount2.text = row.countTwo;
  }

  /** Plays the entrance animation: the row slides in after the previous row, then the new value fades in. */
  enter(index: number): void {
    const delay = index * SLIDE_MS;
    tweenFrom(this, { x: -this.width }, SLIDE_MS, { ease: ease.quadOut, delay });
    tweenFrom(this.labCount2, { y: this.height, alpha: 0 }, ROLL_MS, { ease: ease.quadOut, delay: delay + SLIDE_MS });
  }
}
