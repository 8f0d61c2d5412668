import { RPMgr } from '#data/redpoint/RPMgr';
import { Language } from '#framework/Language';
import { pushView } from '#kit/view/tap';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopPackageItemUI } from '#ui/shop/item/ShopPackageItem';
import { ShopProxy } from '../../ShopProxy';
import { buy, warnIfLocked } from '../ShopExchangeLogic';
import { createShopOffer, type GoodsCell, type ShopOffer, showOfferPrice, showPackItems } from './offer';

/** Cell for a pack in `ShopView`. */
export class ShopPackageItem extends ShopPackageItemUI implements GoodsCell {
  readonly entrance = [{ y: -this.height, alpha: 0 }, 200, 30] as const;

  set dataSource(goods: CmdShopItemVO) {
    const offer = createShopOffer(goods);
    if (!offer) return;
    const { items, price, left, isUnlocked } = offer;
    const soldOut = left <= 0;
    this.labTitle.text = titleOf(offer);
    showPackItems(this.listItem, items);
    showOfferPrice(this, price, soldOut);
    if (!price) this.btnBuy.skin = 'ui/kit/smallGold.png';
    this.btnBuy.label = price ? Language.p118 : Language.red8;
    this.boxPrice.visible = !!price;
    this.labFree.visible = !price;
    RPMgr.setIcon(!price && !soldOut && isUnlocked, this.btnBuy);
    this.btnBuy.clickHandler = () => this.buy(offer);
  }

  private buy({ row, goods, price }: ShopOffer): void {
    if (warnIfLocked(row)) return;
    if (price && ShopProxy.re.buyDoubleCheck(goods)) pushView(this.btnBuy, 'ShopConfirmBuyPackageView', row);
    else buy(this.btnBuy, row);
  }
}

function titleOf({ row, left, isUnlocked }: ShopOffer): string {
  if (!isUnlocked) return row.name + (row.taskDesc || `(${Language.p661})`);
  return ShopProxy.re.getStockName(row) ? `${row.name}(${left}/${row.amount})` : row.name;
}
