import { colour } from '#assets/art/tokens';
import type { ItemVO } from '#data/item/ItemVO';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { CmdCode } from '#protocol/codes';
import { PriceUI } from '#ui/frame/price';
import { shadeOf } from '../look';

/** Things, money as it is written ("¥6"), or nothing at all. */
export type Asked = ItemVO | string | null;

/** What something costs, and whether there is enough of it. */
export class PriceTag extends PriceUI {
  override $varName = 'PriceTag';
  /** Of its letters, whatever she has; without one they tell whether that is enough. */
  tint = '';
  private asked: Asked = null;

  constructor() {
    super();
    AppFacade.it.listen(this, onAny([CmdCode.ItemBc, NotifyName.ITEM_FREQUENTLY_CHANGED], this.judge));
  }

  show(asked: Asked): void {
    const { imgIcon, lbCount } = this;
    this.asked = asked;
    const isItem = asked !== null && typeof asked === 'object';
    imgIcon.visible = isItem;
    imgIcon.skin = isItem ? asked.getItemIcon() : '';
    lbCount.text = isItem ? MathUtil.brief(asked.count) : (asked ?? Language.BtnText.Free);
    this.judge();
  }

  /** She may come back with what was short. */
  private judge(): void {
    this.lbCount.color = this.tint || tintOf(this.asked);
  }
}

function tintOf(asked: Asked): string {
  if (typeof asked === 'string') return colour.ink;
  return asked ? shadeOf(asked.getBagCount(), asked.count) : colour.good;
}
