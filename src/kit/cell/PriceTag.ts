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

/** Price to display: an item with its count, formatted money ("¥6"), or null if free. */
export type Asked = ItemVO | string | null;

/** Displays a price. Its colour shows whether the player can afford it. */
export class PriceTag extends PriceUI {
  override $varName = 'PriceTag';
  /** Fixed text colour. If empty, the colour shows whether the player can afford the price. */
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

  private judge(): void {
    this.lbCount.color = this.tint || tintOf(this.asked);
  }
}

function tintOf(asked: Asked): string {
  if (typeof asked === 'string') return colour.ink;
  return asked ? shadeOf(asked.getBagCount(), asked.count) : colour.good;
}
