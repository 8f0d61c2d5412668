import { RPMgr } from '#data/redpoint/RPMgr';
import { JudgeColor } from '#framework/enums/colours';
import { eShopId } from '#framework/enums/shops';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopExchangeFixedItemUI } from '#ui/shop/item/ShopExchangeFixedItem';
import { isSoldOut } from '../../ShopRules';
import { ShopExchangeLogic } from '../ShopExchangeLogic';
import { hasPartner, offerOf, showDiscount, showGoods, showLimit, showSale } from './offer';

const { InvestShop, ArenaShop, StallShop, GuildShop, TalentFixShop } = eShopId;
/** Shops that show the condition of locked goods instead of a button. */
const TELLS_LOCK: readonly number[] = [InvestShop, ArenaShop, StallShop, GuildShop];
const SELLS_PARTNERS: readonly number[] = [TalentFixShop, ArenaShop, GuildShop, StallShop];

/** Cell for fixed goods in the exchange view. */
export class ShopExchangeFixedItem extends ShopExchangeFixedItemUI {
  set dataSource(goods: CmdShopItemVO) {
    const offer = offerOf(goods);
    if (!offer) return;
    const { row, price, isUnlocked } = offer;
    const { purchaseTimes } = offer.goods;
    const soldOut = isSoldOut(row, purchaseTimes);
    const isClosed = !isUnlocked && TELLS_LOCK.includes(row.shopId);
    showGoods(this, offer);
    showSale(this, price, soldOut);
    this.lbCount.color = JudgeColor(!price?.count || price.isEnough);
    showDiscount(this, offer.goods);
    showLimit(this.boxLimit, this, row);
    this.imgHad.visible = SELLS_PARTNERS.includes(row.shopId) && hasPartner(offer);
    this.uiTimeLimit.visible &&= !soldOut;
    this.lblLimit.visible = isClosed && !soldOut;
    this.lblLimit.text = row.taskDesc;
    this.btnExchange.visible &&= !isClosed;
    RPMgr.setIcon(this.btnExchange.visible && isUnlocked && !price?.count, this.btnExchange);
    this.btnExchange.clickHandler = () => new ShopExchangeLogic().clickBtnExchange(row, this.btnExchange);
  }
}
