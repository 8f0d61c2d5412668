import { colour } from '#assets/art/tokens';
import type { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PriceUI } from '#ui/frame/price';

/** Things, money as it is written ("¥6"), or nothing at all. */
export type Asked = ItemVO | string | null;

/** What something costs. */
export class PriceTag extends PriceUI {
  override $varName = 'PriceTag';

  show(asked: Asked): void {
    const { imgIcon, lbCount } = this;
    const isItem = asked !== null && typeof asked === 'object';
    imgIcon.visible = isItem;
    imgIcon.skin = isItem ? asked.getItemIcon() : '';
    lbCount.text = isItem ? MathUtil.brief(asked.count) : (asked ?? Language.BtnText.Free);
    if (asked === null) lbCount.color = colour.good;
    else lbCount.color = isItem && asked.getBagCount() < asked.count ? colour.bad : colour.ink;
  }
}
