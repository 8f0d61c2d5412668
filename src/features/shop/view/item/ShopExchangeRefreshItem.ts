import { buttonStroke } from '#assets/art/tokens';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopExchangeRefreshItemUI } from '#ui/shopExchange/item/ShopExchangeRefreshItem';
import { ShopExchangeLogic } from '../../ShopExchangeLogic';
import { ShopProxy } from '../../ShopProxy';
import { isSoldOut } from '../../ShopRules';
import { dyeButton, isDiamonds, offerOf, showPrice } from './offer';

const RECOMMENDED = 3;

/** Goods of an exchange shop that change. */
export class ShopExchangeRefreshItem extends ShopExchangeRefreshItemUI {
  override $varName = 'ShopExchangeRefreshItem';

  set dataSource(goods: CmdShopItemVO | undefined) {
    const offer = offerOf(goods);
    if (!offer) return;
    const { row, item, price } = offer;
    const soldOut = isSoldOut(row, offer.goods.purchaseTimes);
    const discount = ShopProxy.re.getShopExchangeVO(row.shopId).getDiscount(row.id);
    this.uiItem.setData(item);
    this.labName.text = row.name;
    this.labName.color = item?.orderColor ?? '';
    this.imageRecommend.visible = row.sign === RECOMMENDED;
    showPrice(this.imgCost, this.lbCount, price);
    dyeButton(this.btnExchange, price);
    this.lbCount.strokeColor = buttonStroke[isDiamonds(price) ? 'coral' : 'green'];
    this.imageSellOut.visible = soldOut;
    this.btnExchange.visible = !soldOut;
    this.uiTimeLimit.visible = !soldOut && discount > 0 && discount < 10;
    this.uiTimeLimit.setDiscountData(discount);
    this.btnExchange.clickHandler = () => new ShopExchangeLogic().clickBtnExchange(row, this.btnExchange);
  }
}
