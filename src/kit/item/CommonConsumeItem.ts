import type { ItemVO } from '#data/item/ItemVO';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { MathUtil } from '#framework/util/MathUtil';
import { CommonConsumeItemUI } from '#ui/kit/item/CommonConsumeItem';
import { enoughColour } from '../look';

/** Shows an item that something costs, with the owned and the required amount. */
export class CommonConsumeItem extends CommonConsumeItemUI {
  set dataSource(item: ItemVO) {
    const owned = item.getBagCount();
    const need = MathUtil.brief(item.count);
    this.uiItem.setData(item);
    this.uiItem.setLabNum('');
    // Show only the price for money: the player's money is already shown at the top of the screen.
    this.lbNum.text = item.itemRefId === eCURRENCY_INITIAL_TYPE.DOLLAR ? need : `${MathUtil.brief(owned)}/${need}`;
    this.lbNum.color = enoughColour(owned, item.count);
  }
}
