import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { CGuideUid } from '#framework/enums/guide';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { dyeButton } from '#kit/view/dyeButton';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopConfirmBuySingleViewUI } from '#ui/shop/ShopConfirmBuySingleView';
import { ShopProxy } from '../ShopProxy';
import { firstItem, ShopItemPriceRefMgr, type ShopItemRef, ShopItemRefMgr, ShopRefMgr } from '../ShopRefs';
import { discountOf, mostUnits } from '../ShopRules';
import { showLimit } from './item/offer';
import { showCounters } from './parts';
import { buy } from './ShopExchangeLogic';

const LEAP = 10;

/** How many to buy, and what they cost together. */
export class ShopConfirmBuySingleView extends view(ShopConfirmBuySingleViewUI)<
  readonly [goods: CmdShopItemVO, shopId: number]
> {
  private get row(): ShopItemRef {
    return ShopItemRefMgr.it.getShopItemRefById(this.args[0].shopItemRefId)!;
  }

  protected override onInitUI(): void {
    const { boxNum, btnCancel, btnOK } = this.ui;
    boxNum.leap = LEAP;
    boxNum.on('change', this, this.showTotal);
    btnCancel.clickHandler = () => this.destroy();
    btnOK.clickHandler = () => this.buy();
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid138, this.ui.btnOK);
  }

  protected override updateUI(): void {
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
    dyeButton(ui.btnOK, price);
    showLimit(ui.hbLimit, ui, row);
    ui.boxNum.max = mostUnits(money, (count) => this.cost(count)?.count ?? 0, left, isFixed);
    ui.boxNum.count = 1;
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

  private buy(): void {
    const { row, ui } = this;
    const unit = ItemUtils.design2itemList(row.price);
    if (ItemUtils.getResItemNum(this.cost(1)?.itemRefId ?? 0) < this.total) gameHooks.showTips(Language.p346);
    else if (buy(ui.btnOK, row, ui.boxNum.count, discountOf(this.args[0]), unit)) this.destroy();
  }
}
