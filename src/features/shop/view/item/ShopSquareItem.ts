import { buttonStroke } from '#assets/art/tokens';
import { ItemUtils } from '#data/item/ItemUtils';
import { ease } from '#engine/ease';
import { tween } from '#engine/Tween';
import { Language } from '#framework/Language';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopSquareItemUI } from '#ui/shop/item/ShopSquareItem';
import { discountOf, ShopExchangeLogic } from '../../ShopExchangeLogic';
import { ShopRefMgr } from '../../ShopRefs';
import { isSoldOut } from '../../ShopRules';
import { dyeButton, type GoodsCell, isDiamonds, offerOf, showPrice } from './offer';

const RECOMMENDED = 3;

/** Goods that change. */
export class ShopSquareItem extends ShopSquareItemUI implements GoodsCell {
  override $varName = 'ShopSquareItem';
  private isIn = false;

  set dataSource(goods: CmdShopItemVO | undefined) {
    const offer = offerOf(goods);
    if (!offer) return;
    const { row, item, price, isUnlocked } = offer;
    const factor = discountOf(offer.goods);
    const soldOut = isSoldOut(row, offer.goods.purchaseTimes);
    this.uiItem.setData(item);
    this.labName.text = row.name;
    showPrice(this.imgPrice, this.labPrice, price, factor);
    dyeButton(this.btnBuy, price);
    this.labPrice.strokeColor = buttonStroke[isDiamonds(price) ? 'coral' : 'green'];
    this.uiDiscount.visible = factor < 1;
    this.uiDiscount.setDiscountData(factor * 10);
    this.imgRecommend.visible = row.sign === RECOMMENDED;
    this.labOwned.visible = ShopRefMgr.it.getShopRefById(row.shopId)?.showOwnedNum === 1;
    this.labOwned.text = `${Language.p294}:${ItemUtils.getResItemNum(item?.itemRefId ?? 0)}`;
    this.imgSellOut.visible = soldOut;
    this.btnBuy.visible = !soldOut;
    this.btnBuy.gray = !isUnlocked;
    this.btnBuy.clickHandler = () => new ShopExchangeLogic().clickGoods(row, offer.goods, this.btnBuy, factor);
  }

  enter(index: number): void {
    if (this.isIn) return;
    this.isIn = true;
    this.boxContent.scaleX = 0;
    tween(this.boxContent, { scaleX: 1 }, 500, { ease: ease.quadOut, delay: 80 * index });
  }
}
