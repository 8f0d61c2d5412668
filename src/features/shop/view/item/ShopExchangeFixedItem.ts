import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eShopId } from '#framework/enums/shops';
import { Language } from '#framework/Language';
import type { CmdShopItemVO } from '#protocol/net';
import { ShopExchangeFixedItemUI } from '#ui/shopExchange/item/ShopExchangeFixedItem';
import { TalentProxy } from '../../../talent/TalentProxy';
import { ShopExchangeLogic } from '../../ShopExchangeLogic';
import { ShopProxy } from '../../ShopProxy';
import { ShopItemPriceRefMgr } from '../../ShopRefs';
import { isSoldOut } from '../../ShopRules';
import { dyeButton, offerOf, showPrice } from './offer';

const { InvestShop, ArenaShop, StallShop, GuildShop, TalentFixShop, ManorShop } = eShopId;
/** Their locked goods have no button. */
const TELLS_LOCK: readonly number[] = [InvestShop, ArenaShop, StallShop, GuildShop];
const SELLS_PARTNERS: readonly number[] = [TalentFixShop, ArenaShop, GuildShop, StallShop];
const RECOMMENDED = 3;

/** Goods of an exchange shop that are always there. */
export class ShopExchangeFixedItem extends ShopExchangeFixedItemUI {
  override $varName = 'ShopExchangeFixedItem';

  set dataSource(goods: CmdShopItemVO | undefined) {
    const offer = offerOf(goods);
    if (!offer) return;
    const { row, item, left, isUnlocked } = offer;
    const { purchaseTimes } = offer.goods;
    const [price] = ShopItemPriceRefMgr.it.calcBuyShopItemCost(row, purchaseTimes, 1);
    const soldOut = isSoldOut(row, purchaseTimes);
    const isClosed = !isUnlocked && TELLS_LOCK.includes(row.shopId);
    const discount = ShopProxy.re.getShopExchangeVO(row.shopId).getDiscount(row.id);
    this.uiItem.setData(item);
    this.labName.text = row.name;
    this.labName.color = item?.orderColor ?? '';
    this.imageRecommend.visible = row.sign === RECOMMENDED;
    this.imgHad.visible =
      SELLS_PARTNERS.includes(row.shopId) && TalentProxy.re.getTalentInfoVO(item?.itemRefId ?? 0) !== null;
    showPrice(this.imgCost, this.lbCount, price);
    dyeButton(this.btnExchange, price);
    this.imageSellOut.visible = soldOut;
    this.lblLimit.visible = isClosed && !soldOut;
    this.lblLimit.text = row.taskDesc;
    this.btnExchange.visible = !soldOut && !isClosed;
    this.uiTimeLimit.visible = !soldOut && discount > 0 && discount < 10;
    this.uiTimeLimit.setDiscountData(discount);
    const isManor = row.shopId === ManorShop;
    this.boxLimit.visible = isManor || row.amount > 0;
    this.labLimits.visible = !isManor;
    this.labShopName.text = isManor
      ? `${Language.p294}:${ItemUtils.getResItemNum(item?.itemRefId ?? 0)}`
      : ShopProxy.re.getStockName(row);
    this.labLimits.text = `${left}/${row.amount}`;
    this.labLimits.color = left > 0 ? '#57a74f' : '#ea4d49';
    RPMgr.setIcon(this.btnExchange.visible && price?.count === 0, this.btnExchange);
    this.btnExchange.clickHandler = () => new ShopExchangeLogic().clickBtnExchange(row, this.btnExchange);
  }
}
