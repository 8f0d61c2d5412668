import { ease } from '#engine/ease';
import { tween } from '#engine/Tween';
import { MathUtil } from '#framework/util/MathUtil';
import { BuildingWordAnimationUI } from '#ui/building/item/BuildingWordAnimation';

/** Label that floats up over a shop in the street, and shows the money that the shop has just earned. */
export class BuildingWordAnimation extends BuildingWordAnimationUI {
  private amount = 0;

  /** Exact amount of the earned money. The label shows an abbreviated number. */
  get originNum(): number {
    return this.amount;
  }
  set originNum(amount: number) {
    this.amount = amount;
    this.labNum.text = `+${MathUtil.brief(amount)}`;
  }

  playAni(): void {
    this.imgMoney.scale(0.4);
    tween(this.imgMoney, { scaleX: 1, scaleY: 1 }, 300, { replace: true, ease: ease.backOut });
  }

  stopAni(): void {
    this.imgMoney.scale(1);
  }
}
