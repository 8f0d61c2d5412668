import { RPMgr } from '#data/redpoint/RPMgr';
import { JudgeColor } from '#framework/enums/colours';
import { eShopId } from '#framework/enums/shops';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopExchangeFixedItemUI } from '#ui/shop/item/ShopExchangeFixedItem';
import { isSoldOut } from '../../ShopRules';
import { ShopExchangeLogic } from '../ShopExchangeLogic';
import {
  createShopOffer,
  ownsOfferedPartner,
  showDiscount,
  showOfferItem,
  showOfferPrice,
  showPurchaseLimit,
} from './offer';

const { InvestShop, ArenaShop, StallShop, GuildShop, TalentFixShop } = eShopId;
/** Shops in which locked goods show their unlock condition instead of the buy button. */
const SHOPS_WITH_LOCK_TEXT: readonly number[] = [InvestShop, ArenaShop, StallShop, GuildShop];
const SELLS_PARTNERS: readonly number[] = [TalentFixShop, ArenaShop, GuildShop, StallShop];

/** Cell in the exchange view for shops that always sell the same goods. */
export class ShopExchangeFixedItem extends ShopExchangeFixedItemUI {
  set dataSource(goods: CmdShopItemVO) {
    const offer = createShopOffer(goods);
    if (!offer) return;
    const { row, price, isUnlocked } = offer;
    const { purchaseTimes } = offer.goods;
    const soldOut = isSoldOut(row, purchaseTimes);
    const isClosed = !isUnlocked && SHOPS_WITH_LOCK_TEXT.includes(row.shopId);
    showOfferItem(this, offer);
    showOfferPrice(this, price, soldOut);
    this.lbCount.color = JudgeColor(!price?.count || price.isEnough);
    showDiscount(this, offer.goods);
    showPurchaseLimit(this.boxLimit, this, row);
    this.imgHad.visible = SELLS_PARTNERS.includes(row.shopId) && ownsOfferedPartner(offer);
    this.uiTimeLimit.visible &&= !soldOut;
    this.lblLimit.visible = isClosed && !soldOut;
    this.lblLimit.text = row.taskDesc;
    this.btnExchange.visible &&= !isClosed;
    RPMgr.setIcon(this.btnExchange.visible && isUnlocked && !price?.count, this.btnExchange);
    this.btnExchange.clickHandler = () => new ShopExchangeLogic().clickBtnExchange(row, this.btnExchange);
  }
}
