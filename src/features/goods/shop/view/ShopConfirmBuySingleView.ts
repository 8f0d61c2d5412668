import type { ItemVO } from '#data/item/ItemVO';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { CGuideUid } from '#framework/enums/guide';
import { eShopId } from '#framework/enums/shops';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { flashCounter } from '#kit/counter/TitleResInfoItem';
import { enoughColour } from '#kit/look';
import { setBuyButtonSkin } from '#kit/view/setBuyButtonSkin';
import { CmdCode } from '#protocol/codes';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopConfirmBuySingleViewUI } from '#ui/shop/ShopConfirmBuySingleView';
import { ShopProxy } from '../ShopProxy';
import { firstItemOfGoods, ShopItemPriceRefMgr, type ShopItemRef, ShopItemRefMgr, ShopRefMgr } from '../ShopRefs';
import { maxPurchaseCount } from '../ShopRules';
import { showPurchaseLimit } from './item/offer';
import { showCurrencies } from './parts';
import { buy } from './ShopExchangeLogic';

const LEAP = 10;

/** Purchase dialog for one kind of goods. The player chooses the count and sees the total price. */
export class ShopConfirmBuySingleView extends view(ShopConfirmBuySingleViewUI)<
  readonly [goods: CmdShopItemVO, shopId: number]
> {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.ShopInfo]: ({ shopId }) => shopId === this.args[1] && this.onShopReload(),
      [CmdCode.ShopPurchaseItem]: this.destroy,
      // Update the maximum count: the player can get more of the currency while the dialog is open.
      [CmdCode.ItemBc]: () => this.ui.boxNum.keepChoice(() => this.updateUI()),
    };
  }

  private get row(): ShopItemRef {
    return ShopItemRefMgr.it.getShopItemRefById(this.args[0].shopItemRefId)!;
  }

  private get goods(): CmdShopItemVO {
    return ShopProxy.re.getShopExchangeVO(this.args[1]).getCmdShopItemVO(this.row.id) ?? this.args[0];
  }

  /** Updates the dialog when the shop has been reloaded. Closes it if the goods are no longer on sale. */
  private onShopReload(): void {
    if (ShopProxy.re.getShopExchangeVO(this.args[1]).getCmdShopItemVO(this.row.id)) this.updateUI();
    else {
      gameHooks.showTips(Language.shelfChanged);
      this.destroy();
    }
  }

  protected override onInitUI(): void {
    const { boxNum, btnCancel, btnOK } = this.ui;
    boxNum.leap = LEAP;
    boxNum.leastTyped = 0;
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
    const [, shopId] = this.args;
    const item = firstItemOfGoods(row);
    const price = this.fullPrice(1);
    const left = ShopProxy.re.getStockName(row) ? row.amount - this.goods.purchaseTimes : Number.POSITIVE_INFINITY;
    showCurrencies(ui, ShopRefMgr.it.getShopRefById(shopId)?.consumeResources ?? []);
    ui.uiItem.setData(item);
    ui.labName.text = row.name;
    ui.labName.color = item?.orderColor ?? '';
    ui.lbCount.text = item?.getBriefBagCount() ?? 0;
    ui.imgIcon.skin = price?.getItemIcon() ?? '';
    setBuyButtonSkin(ui.btnOK, price);
    showPurchaseLimit(ui.hbLimit, ui, row);
    ui.boxNum.max = maxPurchaseCount(this.money, (count) => this.fullPrice(count)?.count ?? 0, left, this.isFixed);
    ui.boxNum.count = 1;
    this.showTotal();
  }

  /** Price of `count` units without the discount. */
  private fullPrice(count: number): ItemVO | undefined {
    return ShopItemPriceRefMgr.it.calcBuyShopItemCost(this.row, this.goods.purchaseTimes, count)[0];
  }

  private get isFixed(): boolean {
    return ShopItemPriceRefMgr.it.isFixedPriceShopItem(this.row.id);
  }

  private get money(): number {
    return ShopProxy.re.getSpendable(this.fullPrice(1)?.itemRefId ?? 0);
  }

  private get total(): number {
    return ShopProxy.re.getCost(this.row, this.ui.boxNum.count)[0]?.count ?? 0;
  }

  private showTotal(): void {
    const { boxNum, txtTotalPrice } = this.ui;
    if (boxNum.count === 0 && !this.isFixed) boxNum.count = 1;
    txtTotalPrice.text = `X${MathUtil.briefByShop(this.total)}`;
    txtTotalPrice.color = enoughColour(this.money, this.total);
  }

  private buy(): void {
    const { row, ui } = this;
    if (this.money < this.total) {
      const currency = this.fullPrice(1)?.itemRefId ?? 0;
      const isCaravan = currency === eCURRENCY_INITIAL_TYPE.SILK_ROAD_COIN;
      const caravan = isCaravan ? ShopRefMgr.it.getShopRefById(eShopId.SilkRoadShop) : null;
      gameHooks.showTips(caravan?.desc || Language.p346);
      flashCounter(currency);
    } else buy(ui.btnOK, row, ui.boxNum.count);
  }
}
