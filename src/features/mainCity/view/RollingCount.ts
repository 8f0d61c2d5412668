import { ItemUtils } from '#data/item/ItemUtils';
import { clock } from '#engine/Clock';
import { Script } from '#engine/Script';
import { MathUtil } from '#framework/util/MathUtil';
import type { TitleResInfoItem } from '#kit/counter/TitleResInfoItem';

const STEP_MS = 80;
/** Of the difference that is left, so much is made good in each step. */
const SHARE = 0.14;

/** Lets the number of a money counter run up and down to what the player owns, in place of jumping there. */
export class RollingCount extends Script {
  private shown = Number.NaN;

  override onEnable(): void {
    clock.loop(STEP_MS, this, this.step);
  }
  override onDisable(): void {
    clock.clear(this, this.step);
  }

  private step(): void {
    const { refId, lbCount } = this.owner as TitleResInfoItem;
    const owned = ItemUtils.getResItemNum(refId);
    const left = owned - this.shown;
    this.shown = Math.abs(left) > 1 ? this.shown + left * SHARE : owned;
    const text = MathUtil.brief(Math.round(this.shown));
    if (lbCount.text !== text) lbCount.text = text;
  }
}
