import type { CmdShopItemVO } from '#protocol/net';
import { ShopExchangeRefreshItemUI } from '#ui/shop/item/ShopExchangeRefreshItem';
import { ShopExchangeLogic } from '../ShopExchangeLogic';
import { createShopOffer, showOfferTile } from './offer';

/** Cell in the exchange view for shops whose goods change at random. */
export class ShopExchangeRefreshItem extends ShopExchangeRefreshItemUI {
  set dataSource(goods: CmdShopItemVO) {
    const offer = createShopOffer(goods);
    if (!offer) return;
    showOfferTile(this, offer);
    this.uiTimeLimit.visible &&= this.btnExchange.visible;
    this.btnExchange.clickHandler = () => new ShopExchangeLogic().clickBtnExchange(offer.row, this.btnExchange);
  }
}
