import { buttonStroke, colour } from '#assets/art/tokens';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { PriceButtonUI } from '#ui/frame/priceButton';
import type { Asked } from './PriceTag';

/** Diamonds and money have a colour of their own; what is free is claimed. */
function dyeOf(asked: Asked): 'Gold' | 'Coral' | 'Green' {
  if (asked === null) return 'Gold';
  return typeof asked === 'string' || asked.itemRefId === eCURRENCY_INITIAL_TYPE.DIAMONDS ? 'Coral' : 'Green';
}

/** The button that sells. Taps are heard on `btnBuy`. */
export class PriceButton extends PriceButtonUI {
  /** A locked one looks pale, and still answers why. */
  show(asked: Asked, isLocked = false): void {
    const { btnBuy, tag } = this;
    const dye = dyeOf(asked);
    btnBuy.skin = `ui/kit/small${dye}.png`;
    btnBuy.gray = isLocked;
    tag.tint = colour.cream;
    tag.show(asked);
    tag.lbCount.role = 'buttonSmall';
    tag.lbCount.strokeColor = buttonStroke[dye.toLowerCase() as 'gold'];
  }
}
