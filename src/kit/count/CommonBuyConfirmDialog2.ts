import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import type { Callback } from '#engine/Handler';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { CommonBuyConfirmDialog2UI } from '#ui/kit/count/CommonBuyConfirmDialog2';
import { enoughColour } from '../look';
import { setBuyButtonSkin } from '../view/setBuyButtonSkin';
import { bindCountButtons } from './bindCountButtons';
import { maxSelectableCount } from './maxSelectableCount';

export interface BuyConfirmArgs {
  readonly goods?: ItemVO;
  /** Currency and unit price. */
  readonly price?: ItemVO;
  /** Called with the chosen count. */
  readonly confirm?: Callback;
  readonly cancel?: Callback;
  /** Called whenever the dialog closes. */
  readonly closed?: () => void;
  readonly max?: number;
  /** Preselected count, limited to what the player can afford. 1 by default. */
  readonly first?: number;
  /** Label in front of the purchase limit. If undefined, the limit isn't shown. */
  readonly maxLabel?: string;
  /** Question in the dialog. By default, the dialog asks how many items to buy. */
  readonly tip?: string;
  /** Text that replaces the price and the purchase limit. */
  readonly note?: string;
  readonly hidePriceIcon?: boolean;
  /** Balance that the player can spend. By default, the owned amount of the currency. */
  readonly budget?: number;
  /**
   * Number of items that the player can afford, if the caller has calculated it. By default, it follows from balance
   * and price.
   */
  readonly fixed?: number;
}

const LEAP = 10;

/** Asks how many items to buy, and shows the total price. */
export class CommonBuyConfirmDialog2 extends view(CommonBuyConfirmDialog2UI)<BuyConfirmArgs> {
  override isQuestion = true;

  /**
   * Refreshes the dialog when the player's items change, for example after buying currency, and keeps the chosen count.
   */
  protected override listens(): EventHandlers {
    return { [CmdCode.ItemBc]: () => this.ui.boxNum.keepChoice(() => this.updateUI()) };
  }

  protected override onInitUI(): void {
    this.ui.boxNum.leap = LEAP;
    this.ui.boxNum.on('change', this, this.showTotal);
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { goods, price, confirm, cancel, max, first, tip, hidePriceIcon, maxLabel, fixed, note } = this.args;
    ui.boxItem.visible = !!goods;
    ui.boxNotItem.visible = !goods;
    if (goods) this.showItem(goods);
    ui.txtTips.text = tip || Language.p301;
    ui.boxCost.visible = !!price && !note;
    ui.imgIcon.visible = !hidePriceIcon;
    ui.imgIcon.skin = price?.getItemIcon() ?? '';
    ui.txtLack.visible = !!maxLabel || !!note;
    ui.txtLack.text = note || `${maxLabel}:${max || maxSelectableCount({ price: 0 })}`;
    ui.boxNum.max = maxSelectableCount({ price: price?.count ?? 0, money: this.money, fixed, max });
    setBuyButtonSkin(ui.btnOK, price);
    bindCountButtons(this, confirm, cancel, first);
    this.showTotal();
  }

  protected override onClose(): void {
    this.args.closed?.();
  }

  private showItem(item: ItemVO): void {
    const { ui } = this;
    ui.item.setData(item);
    ui.txtName.text = item.itemName;
    ui.txtName.color = item.orderColor;
    ui.txtHas.text = `${Language.p210}:${item.getBriefBagCount()}`;
  }

  private get money(): number | undefined {
    const { budget, price } = this.args;
    return budget ?? (price && ItemUtils.getResItemNum(price.itemRefId));
  }

  private showTotal(): void {
    const { txtTotalPrice, boxNum } = this.ui;
    const total = (this.args.price?.count ?? 0) * boxNum.count;
    txtTotalPrice.text = MathUtil.brief(total);
    txtTotalPrice.color = enoughColour(this.money ?? 0, total);
  }
}
