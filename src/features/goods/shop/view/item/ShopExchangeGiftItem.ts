import { RPMgr } from '#data/redpoint/RPMgr';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopExchangeGiftItemUI } from '#ui/shop/item/ShopExchangeGiftItem';
import { ShopProxy } from '../../ShopProxy';
import { buy, ShopExchangeLogic, warnIfLocked } from '../ShopExchangeLogic';
import { createShopOffer, showOfferPrice, showPackItems } from './offer';

/** Cell for a pack in the exchange view. */
export class ShopExchangeGiftItem extends ShopExchangeGiftItemUI {
  set dataSource(goods: CmdShopItemVO) {
    const offer = createShopOffer(goods);
    if (!offer) return;
    const { row, items, price, left, isUnlocked } = offer;
    const soldOut = left <= 0;
    this.labName.text = ShopProxy.re.getStockLimitsName(row);
    this.labTitle.text = row.name;
    showPackItems(this.listItem, items);
    showOfferPrice(this, price, soldOut);
    this.btnFree.visible = !soldOut && !price;
    RPMgr.setIcon(this.btnFree.visible && isUnlocked, this.btnFree);
    for (const node of [this.btnDiamonds, this.boxPrice]) node.visible = !soldOut && !!price;
    this.boxLimits.visible = !soldOut && row.amount > 0;
    this.labSurNum.text = `(${left}`;
    this.labTotalNum.text = `/${row.amount})`;
    this.btnFree.clickHandler = () => warnIfLocked(row) || buy(this.btnFree, row);
    this.btnDiamonds.clickHandler = () => new ShopExchangeLogic().clickBtnExchange(row, this.btnDiamonds);
  }
}
