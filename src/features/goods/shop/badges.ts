import { ItemProxy } from '#data/item/ItemProxy';
import { badges } from '#data/redpoint/badges';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eRpSkinType } from '#data/redpoint/RPTree';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { eShopId, eShopType } from '#framework/enums/shops';
import { CmdCode } from '#protocol/codes';
import { ShopProxy } from './ShopProxy';
import type { ShopItemRef } from './ShopRefs';
import { isSoldOut } from './ShopRules';

/** Currencies of the partner shop. */
const PARTNER_MONEY = [200003, 200004, 200005];

const { FarmShop, TalentFixShop, VehicleShop } = eShopId;

/** Badges of shops. Shown for free goods, and for goods of the partner shop that the player can afford. */
export const shopCtrl = badges({
  fnId: eOpenRefId.shop,
  on: [CmdCode.ShopInfo, CmdCode.ShopPurchaseItem, CmdCode.HourRefreshBc],
  items: PARTNER_MONEY,
  lights: {
    [FarmShop]: () => hasGoods(FarmShop, isFree),
    [eShopType.GiftShop]: () => hasGoods(eShopType.GiftShop, isFree),
    [TalentFixShop]: () => hasGoods(TalentFixShop, isAffordable),
  },
});

/** Badge in the garage: the vehicle shop has new goods. */
export const vehicleShopBadges = badges({
  fnId: eOpenRefId.vehicle,
  below: () => RPPathMgr.p2(RPPathMgr.fnId(eOpenRefId.industry), RPPath.MAIN_INDUSTRY_VEHICLE),
  on: [CmdCode.ShopInfo, CmdCode.HourRefreshBc],
  skin: eRpSkinType.newType,
  lights: { [RPPath.SHOP_VEHICLE_GARAGE_BUTTON]: () => ShopProxy.re.checkHasNewMark(VehicleShop) },
});

async function hasGoods(shopId: number, calls: (row: ShopItemRef) => boolean): Promise<boolean> {
  if (!ShopProxy.re.shopIsOpen(shopId)) return false;
  const shop = ShopProxy.re.getShopExchangeVO(shopId);
  if (!shop.isOfToday) await ShopProxy.re.requestShopInfo(shopId);
  return ShopProxy.re
    .getShopItems(shopId)
    .some((row) => ShopProxy.re.isItemUnlock(row) && !isSoldOut(row, shop.getPurchaseTimes(row.id)) && calls(row));
}

const isFree = (row: ShopItemRef): boolean => ShopProxy.re.getCost(row).every(({ count }) => count === 0);

const isAffordable = (row: ShopItemRef): boolean =>
  ShopProxy.re.getCost(row).every(({ itemRefId, count }) => ItemProxy.re.getCount(itemRefId) >= count);
