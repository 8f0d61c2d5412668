import { buttonLabelStrokes, colour } from '#assets/art/tokens';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { PriceButtonUI } from '#ui/frame/priceButton';
import type { ShownPrice } from './PriceTag';

/** Button colour by price: gold if free of charge, coral for diamonds and real money, green for other items. */
function buttonColour(asked: ShownPrice): 'Gold' | 'Coral' | 'Green' {
  if (asked === null) return 'Gold';
  return typeof asked === 'string' || asked.itemRefId === eCURRENCY_INITIAL_TYPE.DIAMONDS ? 'Coral' : 'Green';
}

/** Buy button with its price. Add click handlers to `btnBuy`. */
export class PriceButton extends PriceButtonUI {
  /**
   * Shows a price on the button. `isLocked` makes the button look disabled, but taps still work, for example to explain
   * why.
   */
  show(asked: ShownPrice, isLocked = false): void {
    const { btnBuy, tag } = this;
    const dye = buttonColour(asked);
    btnBuy.skin = `ui/kit/small${dye}.png`;
    btnBuy.gray = isLocked;
    tag.tint = colour.cream;
    tag.show(asked);
    tag.lbCount.role = 'buttonSmall';
    tag.lbCount.strokeColor = buttonLabelStrokes[dye.toLowerCase() as 'gold'];
  }
}
