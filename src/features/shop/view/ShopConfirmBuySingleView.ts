import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { eShopId } from '#framework/enums/shops';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { FilledDialog } from '#kit/dialog/FilledDialog';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { CmdCode } from '#protocol/codes';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopConfirmBuySingleViewUI } from '#ui/shop/ShopConfirmBuySingleView';
import { discountOf } from '../ShopExchangeLogic';
import { ShopProxy } from '../ShopProxy';
import { firstItem, ShopItemPriceRefMgr, type ShopItemRef, ShopItemRefMgr, ShopRefMgr } from '../ShopRefs';
import { mostUnits } from '../ShopRules';
import { dyeButton } from './item/offer';
import { showCounters } from './parts';

const LEAP = 10;

/** How many to buy, and what they cost together. */
export class ShopConfirmBuySingleView extends FilledDialog<
  ShopConfirmBuySingleViewUI,
  readonly [goods: CmdShopItemVO, shopId: number]
> {
  static override readonly NAME: string = 'ShopConfirmBuySingleView';

  protected readonly layout = ShopConfirmBuySingleViewUI;

  private get row(): ShopItemRef {
    return ShopItemRefMgr.it.getShopItemRefById(this.args[0].shopItemRefId)!;
  }

  protected updateUI(): void {
    const { ui, row } = this;
    const [goods, shopId] = this.args;
    const item = firstItem(row);
    const price = this.cost(1);
    const money = ItemUtils.getResItemNum(price?.itemRefId ?? 0);
    const left = ShopProxy.re.getStockName(row) ? row.amount - goods.purchaseTimes : Number.POSITIVE_INFINITY;
    const isFixed = ShopItemPriceRefMgr.it.isFixedPriceShopItem(row.id);
    showCounters(ui, ShopRefMgr.it.getShopRefById(shopId)?.consumeResources ?? []);
    ui.uiItem.setData(item);
    ui.labName.text = row.name;
    ui.labName.color = item?.orderColor ?? '';
    ui.lbCount.text = item?.getBriefBagCount() ?? 0;
    ui.imgIcon.skin = price?.getItemIcon() ?? '';
    dyeButton(ui.btnOK, price, 'buttonGold');
    ui.boxNum.leap = LEAP;
    ui.boxNum.max = mostUnits(money, (count) => this.cost(count)?.count ?? 0, left, isFixed);
    ui.boxNum.count = 1;
    ui.boxNum.on('change', this, this.showTotal);
    ui.btnCancel.clickHandler = () => this.destroy();
    ui.btnOK.clickHandler = () => this.buy();
    this.showLimit();
    this.showTotal();
  }

  /** Before the discount. */
  private cost(count: number): ItemVO | undefined {
    return ShopItemPriceRefMgr.it.calcBuyShopItemCost(this.row, this.args[0].purchaseTimes, count)[0];
  }

  private get total(): number {
    return Math.floor((this.cost(this.ui.boxNum.count)?.count ?? 0) * discountOf(this.args[0]));
  }

  private showTotal(): void {
    this.ui.txtTotalPrice.text = `X${MathUtil.briefByShop(this.total)}`;
  }

  private showLimit(): void {
    const { ui, row } = this;
    const isManor = row.shopId === eShopId.ManorShop;
    const left = ShopProxy.re.getShopExchangeVO(row.shopId).getSurplusCount(row.id);
    ui.hbLimit.visible = isManor || row.amount > 0;
    ui.labLimits.visible = !isManor;
    ui.labShopName.text = isManor ? `${Language.p294}:${ui.lbCount.text}` : ShopProxy.re.getStockName(row);
    ui.labLimits.text = `${left}/${row.amount}`;
    ui.labLimits.color = left > 0 ? '#57a74f' : '#ea4d49';
  }

  private buy(): void {
    const { row, ui } = this;
    const { shopId, id, price } = row;
    if (ItemUtils.getResItemNum(this.cost(1)?.itemRefId ?? 0) < this.total) {
      gameHooks.showTips(Language.p346);
      return;
    }
    BeMgr.it.bindCode(ui.btnOK, CmdCode.ShopPurchaseItem);
    const unit = ItemUtils.design2itemList(price);
    const factor = discountOf(this.args[0]);
    if (ShopProxy.re.requestShopPurchaseItem(shopId, id, ui.boxNum.count, factor, unit)) this.destroy();
  }
}
