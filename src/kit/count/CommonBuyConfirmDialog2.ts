import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import type { Callback } from '#engine/Handler';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { CommonBuyConfirmDialog2UI } from '#ui/kit/count/CommonBuyConfirmDialog2';
import { shadeOf } from '../look';
import { dyeButton } from '../view/dyeButton';
import { bindCount } from './bindCount';
import { selectable } from './selectable';

export interface BuyConfirmArgs {
  readonly goods?: ItemVO;
  /** The currency, and how much of it one costs. */
  readonly price?: ItemVO;
  /** Gets the chosen count. */
  readonly confirm?: Callback;
  readonly cancel?: Callback;
  /** However the dialog closed. */
  readonly closed?: () => void;
  readonly max?: number;
  /** How many are chosen when it opens, as far as she can pay; else one. */
  readonly first?: number;
  /** What the limit is called, where it is told. */
  readonly maxLabel?: string;
  /** The question; else how many to buy. */
  readonly tip?: string;
  /** In place of price and limit. */
  readonly note?: string;
  readonly hidePriceIcon?: boolean;
  /** To be paid from this, not from what the player owns. */
  readonly budget?: number;
  /** Can be chosen whatever it costs. */
  readonly fixed?: number;
}

const LEAP = 10;

/** How many to buy, and what that costs. */
export class CommonBuyConfirmDialog2 extends view(CommonBuyConfirmDialog2UI)<BuyConfirmArgs> {
  override isQuestion = true;

  /** From here she may go and get more to pay with. */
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
    ui.txtLack.text = note || `${maxLabel}:${max || selectable({ price: 0 })}`;
    ui.boxNum.max = selectable({ price: price?.count ?? 0, money: this.money, fixed, max });
    dyeButton(ui.btnOK, price);
    bindCount(this, confirm, cancel, first);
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
    txtTotalPrice.color = shadeOf(this.money ?? 0, total);
  }
}
