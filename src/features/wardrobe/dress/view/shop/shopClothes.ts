import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { ShopRefMgr } from '#features/goods/shop/ShopRefs';
import { hasRandomGoods } from '#features/goods/shop/ShopRules';
import { DreamRefMgr } from '#features/wardrobe/dream/DreamRefMgr';
import { DressShopItemInfo } from '../../DressShopItemInfo';

/** Clothes that a shop sells today. If its goods are random, leaves out suits that another view sells. */
export function shopClothes(shopId: number): DressShopItemInfo[] {
  const isKept = hasRandomGoods(ShopRefMgr.it.getShopRefById(shopId) ?? {}) ? DreamRefMgr.it.isCollected : () => false;
  return ShopProxy.re
    .getShopExchangeVO(shopId)
    .getItems()
    .flatMap((goods) => (isKept(goods.shopItemRefId) ? [] : (DressShopItemInfo.init(goods) ?? [])));
}
