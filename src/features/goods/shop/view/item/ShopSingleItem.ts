import { RPMgr } from '#data/redpoint/RPMgr';
import { ShopItemBuyType } from '#framework/enums/shops';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopSingleItemUI } from '#ui/shop/item/ShopSingleItem';
import { ShopProxy } from '../../ShopProxy';
import { ShopExchangeLogic } from '../ShopExchangeLogic';
import { createShopOffer, type GoodsCell, ownsOfferedPartner, showOfferItem, showOfferPrice } from './offer';

const ENOUGH = '#3cb560';
const SHORT = '#ef5555';
const STOCK = '#b59179';

/** Cell in `ShopView` for shops that always sell the same goods. */
export class ShopSingleItem extends ShopSingleItemUI implements GoodsCell {
  readonly entrance = [{ x: -this.width }, 300, 40] as const;

  set dataSource(goods: CmdShopItemVO) {
    const offer = createShopOffer(goods);
    if (!offer) return;
    const { row, price, left, isUnlocked } = offer;
    const stock = ShopProxy.re.getStockName(row);
    showOfferItem(this, offer);
    showOfferPrice(this, price, row.buyType !== ShopItemBuyType.NO_LIMIT && left <= 0);
    this.labPrice.color = !price?.count || price.isEnough ? ENOUGH : SHORT;
    this.imgHad.visible = ownsOfferedPartner(offer);
    this.htmlStock.visible = isUnlocked && stock !== '';
    this.htmlStock.html = HtmlTextUtil.font(`${stock}${left}/${row.amount}`, STOCK, 24);
    this.labLock.visible = !isUnlocked;
    this.labLock.text = row.taskDesc;
    this.btnBuy.gray = !isUnlocked;
    this.btnBuy.clickHandler = () => new ShopExchangeLogic().clickGoods(row, offer.goods, this.btnBuy);
    RPMgr.setIcon(row.showRP === 1 && RPMgr.isShow(ShopProxy.re.getShopItemRPPath(row.id)), this.btnBuy);
  }
}
