import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import { CyclicityType } from '#framework/enums/activities';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { TileData } from '#kit/cell/Tile';
import { findProductPrice, orderProduct } from '#kit/view/pack';
import { submit, submitThenPause } from '#kit/view/tap';
import { CyclicityShopViewUI } from '#ui/fair/CyclicityShopView';
import { CyclicityActivityProxy, type FairRecord } from '../CyclicityActivityProxy';
import { discountedPrice, shopPeriodLength } from '../CyclicityRules';
import { FairPage } from './FairPage';

type Goods = CyclicityActivityProxy['goods'][number];

const FULL_PRICE_TENTHS = 10;

/** Shop of the fair. Its goods change every few hours, or immediately for a fee. */
export class CyclicityShopView extends view(CyclicityShopViewUI, 0, FairPage) {
  protected readonly kind = CyclicityType.shop;
  /** Index of the period whose goods are shown. The shop's goods change after each period. */
  private period = CyclicityActivityProxy.re.shopRefreshCount;

  /** Requests the goods again, since a new period may have begun while another tab was open. */
  override byTabChanged(): void {
    const { re } = CyclicityActivityProxy;
    this.period = re.shopRefreshCount;
    if (!re.isOver) void re.sendCyclicityActivityShopRefresh();
    super.byTabChanged();
  }

  protected override show({ activity }: FairRecord): void {
    const { re } = CyclicityActivityProxy;
    const { btnRefresh, list, timeNext } = this.ui;
    const { goods, isOver } = re;
    const [price = null] = ItemUtils.design2itemList(activity.buttonIcon3);
    btnRefresh.show(price, isOver);
    btnRefresh.btnBuy.clickHandler = () => void this.refresh(btnRefresh.btnBuy);
    timeNext.visible = !isOver;
    const next = activity.startTime + (this.period + 1) * shopPeriodLength(activity);
    if (!isOver) timeNext.until(next, () => this.renew());
    list.array = goods.map((one) => this.tileOf(one));
  }

  /** Requests the goods of a new period, unless another tab is open. */
  private renew(): void {
    if (!this.ui.visible) return;
    const { re } = CyclicityActivityProxy;
    this.period = re.shopRefreshCount;
    re.setRed(this.kind);
    void re.sendCyclicityActivityShopRefresh();
  }

  private async refresh(control: Node): Promise<void> {
    const { re } = CyclicityActivityProxy;
    if (re.isOver) gameHooks.showTips(Language.p510);
    else if (ItemUtils.checkAndShowConsumeEnough(re.activity!.buttonIcon3))
      await submitThenPause(control, () => re.sendCyclicityActivityShopRefresh(true));
  }

  private tileOf(goods: Goods): TileData {
    const { discount, isBought, productId, reward } = goods;
    const [item] = ItemUtils.design2itemList(reward);
    const { before, price } = productId > 0 ? moneyPrice(goods) : itemPrice(goods);
    const isCheaper = discount < FULL_PRICE_TENTHS;
    return {
      name: item!.itemName,
      item: item!,
      note: isCheaper ? `${discount}${Language.p662} ${StringUtil.format(Language.priceBefore, before)}` : '',
      price,
      state: isBought ? 'soldOut' : CyclicityActivityProxy.re.isOver ? 'locked' : 'open',
      tap: (control) => this.buy(control, goods, item!.itemName),
    };
  }

  private buy(control: Node, goods: Goods, name: string): void {
    const { re } = CyclicityActivityProxy;
    if (re.isOver) gameHooks.showTips(Language.p510);
    else if (goods.productId > 0) void orderProduct(control, { product: goods.productId }, name);
    else if (ItemUtils.checkAndShowConsumeEnough([itemPrice(goods).price]))
      void submit(control, () => re.sendCyclicityActivityShopBuy(goods.refId));
  }
}

function itemPrice({ discount, price }: Goods) {
  const [full] = ItemUtils.design2itemList(price);
  return { before: full!.count, price: new ItemVO(full!.itemRefId, discountedPrice(full!.count, discount)) };
}

/** Returns the real-money price before and after the discount. Until the products are loaded, returns a placeholder. */
function moneyPrice({ discount, productId }: Goods) {
  const offer = findProductPrice(productId);
  const before = (FULL_PRICE_TENTHS * (offer?.amount ?? 0)) / discount;
  return { before: `${Language.local_money_signal}${before.toFixed(2)}`, price: offer?.price ?? Language.p625 };
}
