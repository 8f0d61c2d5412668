import { colour } from '#assets/art/tokens';
import type { ItemVO } from '#data/item/ItemVO';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { CmdCode } from '#protocol/codes';
import { PriceUI } from '#ui/frame/price';
import { enoughColour } from '../look';

/** Price to display: an item with its count, formatted money ("¥6"), or null if free of charge. */
export type ShownPrice = ItemVO | string | null;

/** Displays a price. Its colour shows whether the player can afford it. */
export class PriceTag extends PriceUI {
  override $varName = 'PriceTag';
  /** Fixed text colour. If empty, the colour shows whether the player can afford the price. */
  tint = '';
  private asked: ShownPrice = null;

  constructor() {
    super();
    AppFacade.it.listen(this, onAny([CmdCode.ItemBc, NotifyName.ITEM_FREQUENTLY_CHANGED], this.updateColour));
  }

  show(asked: ShownPrice): void {
    const { imgIcon, lbCount } = this;
    this.asked = asked;
    const isItem = asked !== null && typeof asked === 'object';
    imgIcon.visible = isItem;
    imgIcon.skin = isItem ? asked.getItemIcon() : '';
    lbCount.text = isItem ? MathUtil.brief(asked.count) : (asked ?? Language.BtnText.Free);
    this.updateColour();
  }

  private updateColour(): void {
    this.lbCount.color = this.tint || priceColour(this.asked);
  }
}

function priceColour(asked: ShownPrice): string {
  if (typeof asked === 'string') return colour.ink;
  return asked ? enoughColour(asked.getBagCount(), asked.count) : colour.good;
}
