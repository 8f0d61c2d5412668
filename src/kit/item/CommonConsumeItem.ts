import type { ItemVO } from '#data/item/ItemVO';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { MathUtil } from '#framework/util/MathUtil';
import { CommonConsumeItemUI } from '#ui/kit/item/CommonConsumeItem';
import { shadeOf } from '../look';

/** One thing that something costs, and whether there is enough of it. */
export class CommonConsumeItem extends CommonConsumeItemUI {
  set dataSource(item: ItemVO) {
    const owned = item.getBagCount();
    const need = MathUtil.brief(item.count);
    this.uiItem.setData(item);
    this.uiItem.setLabNum('');
    // How much money she has stands at the top of the screen.
    this.lbNum.text = item.itemRefId === eCURRENCY_INITIAL_TYPE.DOLLAR ? need : `${MathUtil.brief(owned)}/${need}`;
    this.lbNum.color = shadeOf(owned, item.count);
  }
}
