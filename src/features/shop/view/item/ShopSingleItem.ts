import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { ease } from '#engine/ease';
import { tweenFrom } from '#engine/Tween';
import { ShopItemBuyType } from '#framework/enums/shops';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopSingleItemUI } from '#ui/shop/item/ShopSingleItem';
import { ShopExchangeLogic } from '../../ShopExchangeLogic';
import { ShopProxy } from '../../ShopProxy';
import { dyeButton, type GoodsCell, offerOf, showPrice } from './offer';

const ENOUGH = '#3cb560';
const SHORT = '#ef5555';
const STOCK = '#b59179';

/** Goods that are always there. */
export class ShopSingleItem extends ShopSingleItemUI implements GoodsCell {
  override $varName = 'ShopSingleItem';
  private isIn = false;

  set dataSource(goods: CmdShopItemVO | undefined) {
    const offer = offerOf(goods);
    if (!offer) return;
    const { row, item, price, left, isUnlocked } = offer;
    const isLimited = row.buyType !== ShopItemBuyType.NO_LIMIT;
    const stock = ShopProxy.re.getStockName(row);
    this.uiItem.setData(item);
    this.labName.text = row.name;
    this.labName.color = item?.orderColor ?? '';
    showPrice(this.imgPrice, this.labPrice, price);
    dyeButton(this.btnBuy, price);
    this.labPrice.color = ItemUtils.isCostEnough(row.price) ? ENOUGH : SHORT;
    this.htmlStock.visible = isUnlocked && stock !== '';
    this.htmlStock.html = HtmlTextUtil.font(`${stock}${left}/${row.amount}`, STOCK, 24);
    this.labLock.visible = !isUnlocked;
    this.labLock.text = row.taskDesc;
    this.imgSellOut.visible = isLimited && left <= 0;
    this.btnBuy.visible = !isLimited || left > 0;
    this.btnBuy.gray = !isUnlocked;
    this.btnBuy.clickHandler = () => new ShopExchangeLogic().clickGoods(row, offer.goods, this.btnBuy);
    RPMgr.setIcon(row.showRP === 1 && RPMgr.isShow(ShopProxy.re.getShopItemRPPath(row.id)), this.btnBuy);
  }

  enter(index: number): void {
    if (this.isIn) return;
    this.isIn = true;
    tweenFrom(this.boxContent, { x: -this.width }, 300, { ease: ease.quadOut, delay: 40 * index });
  }
}
