import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { ShopRefMgr } from '#features/goods/shop/ShopRefs';
import { changesGoods } from '#features/goods/shop/ShopRules';
import { DreamRefMgr } from '#features/wardrobe/dream/DreamRefMgr';
import { DressShopItemInfo } from '../../DressShopItemInfo';

/** The clothes that a shop has today; anything else it sells stays out, and so does what a dyer keeps for collectors. */
export function goodsOf(shopId: number): DressShopItemInfo[] {
  const isKept = changesGoods(ShopRefMgr.it.getShopRefById(shopId) ?? {}) ? DreamRefMgr.it.isCollected : () => false;
  return ShopProxy.re
    .getShopExchangeVO(shopId)
    .getItems()
    .flatMap((goods) => (isKept(goods.shopItemRefId) ? [] : (DressShopItemInfo.init(goods) ?? [])));
}
