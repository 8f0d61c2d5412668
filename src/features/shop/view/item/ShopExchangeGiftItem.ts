import { setListItemMiddle } from '#kit/list/fitList';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { CmdCode } from '#protocol/codes';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopExchangeGiftItemUI } from '#ui/shopExchange/item/ShopExchangeGiftItem';
import { ShopExchangeLogic } from '../../ShopExchangeLogic';
import { ShopProxy } from '../../ShopProxy';
import { dyeButton, offerOf, showPrice } from './offer';

/** A pack of an exchange shop. */
export class ShopExchangeGiftItem extends ShopExchangeGiftItemUI {
  override $varName = 'ShopExchangeGiftItem';

  set dataSource(goods: CmdShopItemVO | undefined) {
    const offer = offerOf(goods);
    if (!offer) return;
    const { row, items, price, left } = offer;
    const soldOut = left <= 0;
    this.labName.text = ShopProxy.re.getStockLimitsName(row);
    this.labTitle.text = row.name;
    setListItemMiddle(this.listItem, items.length, items.length);
    this.listItem.array = items;
    showPrice(this.imageItem, this.labMoney, price);
    dyeButton(this.btnDiamonds, price);
    this.boxSellout.visible = soldOut;
    this.btnFree.visible = !soldOut && !price;
    this.btnDiamonds.visible = !soldOut && !!price;
    this.boxPrice.visible = !soldOut && !!price;
    this.boxLimits.visible = !soldOut && !!price;
    this.labSurNum.text = `(${left}`;
    this.labTotalNum.text = `/${row.amount})`;
    this.btnFree.clickHandler = () => {
      BeMgr.it.bindCode(this.btnFree, CmdCode.ShopPurchaseItem);
      ShopProxy.re.requestShopPurchaseItem(row.shopId, row.id);
    };
    this.btnDiamonds.clickHandler = () => new ShopExchangeLogic().clickBtnExchange(row, this.btnDiamonds);
  }
}
