import type { ItemVO } from '#data/item/ItemVO';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { MathUtil } from '#framework/util/MathUtil';
import { CommonConsumeItemUI } from '#ui/kit/item/CommonConsumeItem';
import { enoughColour } from '../look';

/** Item that the player has to pay, with the owned and the required amount, such as "3/5". */
export class CommonConsumeItem extends CommonConsumeItemUI {
  set dataSource(item: ItemVO) {
    const owned = item.getBagCount();
    const need = MathUtil.brief(item.count);
    this.uiItem.setData(item);
    this.uiItem.setLabNum('');
    // If the price is in gold, show only the price: the player's gold is already shown at the top of the screen.
    this.lbNum.text = item.itemRefId === eCURRENCY_INITIAL_TYPE.DOLLAR ? need : `${MathUtil.brief(owned)}/${need}`;
    this.lbNum.color = enoughColour(owned, item.count);
  }
}
