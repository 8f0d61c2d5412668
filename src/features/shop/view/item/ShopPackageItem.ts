import { RPMgr } from '#data/redpoint/RPMgr';
import { ease } from '#engine/ease';
import { tweenFrom } from '#engine/Tween';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { bindTap } from '#kit/dialog/bindTap';
import { setListItemMiddle } from '#kit/list/fitList';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { CmdCode } from '#protocol/codes';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopPackageItemUI } from '#ui/shop/item/ShopPackageItem';
import { showLock } from '../../ShopExchangeLogic';
import { ShopProxy } from '../../ShopProxy';
import { ShopConfirmBuyPackageView } from '../ShopConfirmBuyPackageView';
import { dyeButton, type GoodsCell, type Offer, offerOf, showPrice } from './offer';

/** Several things for one price, or for nothing. */
export class ShopPackageItem extends ShopPackageItemUI implements GoodsCell {
  override $varName = 'ShopPackageItem';
  private isIn = false;

  set dataSource(goods: CmdShopItemVO | undefined) {
    const offer = offerOf(goods);
    if (!offer) return;
    const { items, price, left } = offer;
    const soldOut = left <= 0;
    this.labTitle.text = titleOf(offer);
    setListItemMiddle(this.listItem, items.length, items.length);
    this.listItem.array = items;
    showPrice(this.imgPrice, this.labPrice, price);
    dyeButton(this.btnBuy, price, price ? 'smallGreen' : 'smallGold');
    this.btnBuy.label = price ? Language.p118 : Language.red8;
    this.boxPrice.visible = !!price;
    this.labFree.visible = !price;
    this.imgSellOut.visible = soldOut;
    this.btnBuy.visible = !soldOut;
    RPMgr.setIcon(!price && !soldOut, this.btnBuy);
    this.btnBuy.clickHandler = () => this.buy(offer);
  }

  enter(index: number): void {
    if (this.isIn) return;
    this.isIn = true;
    const from = { y: -this.height, alpha: 0 };
    tweenFrom(this.boxContent, from, 200, { ease: ease.quadOut, delay: 30 * index });
  }

  private buy({ row, goods, price, isUnlocked }: Offer): void {
    if (!isUnlocked) showLock(row);
    else if (price && ShopProxy.re.buyDoubleCheck(goods)) {
      bindTap(this.btnBuy, ShopConfirmBuyPackageView.NAME);
      ViewMgr.it.push(ShopConfirmBuyPackageView, row);
    } else {
      BeMgr.it.bindCode(this.btnBuy, CmdCode.ShopPurchaseItem);
      ShopProxy.re.requestShopPurchaseItem(row.shopId, row.id);
    }
  }
}

function titleOf({ row, left, isUnlocked }: Offer): string {
  if (!isUnlocked) return row.name + (row.taskDesc || `(${Language.p661})`);
  return ShopProxy.re.getStockName(row) ? `${row.name}(${left}/${row.amount})` : row.name;
}
