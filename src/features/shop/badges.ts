import { ItemProxy } from '#data/item/ItemProxy';
import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId } from '#framework/enums/shops';
import { ShopProxy } from './ShopProxy';
import { firstPrice, type ShopItemRef } from './ShopRefs';
import { isSoldOut } from './ShopRules';

/** What the partner shop is paid with. */
const PARTNER_MONEY = [200003, 200004, 200005];

/** Something in the partner shop can be afforded. */
export const shopCtrl = badges({
  fnId: eOpenRefId.shop,
  items: PARTNER_MONEY,
  lights: {
    async [eShopId.TalentFixShop]() {
      const shopId = eShopId.TalentFixShop;
      await ShopProxy.re.requestShopInfo(shopId);
      return ShopProxy.re.getShopItems(shopId).some(canBuy);
    },
  },
});

function canBuy(row: ShopItemRef): boolean {
  const price = firstPrice(row);
  const bought = ShopProxy.re.getShopExchangeVO(row.shopId).getPurchaseTimes(row.id);
  return !!price && ItemProxy.re.getCount(price.itemRefId) >= price.count && !isSoldOut(row, bought);
}
