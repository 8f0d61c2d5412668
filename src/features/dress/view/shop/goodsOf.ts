import { ShopProxy } from '../../../shop/ShopProxy';
import { DressShopItemInfo } from '../../DressShopItemInfo';

/** The clothes that a shop has today; anything else it sells stays out. */
export const goodsOf = (shopId: number): DressShopItemInfo[] =>
  ShopProxy.re
    .getShopExchangeVO(shopId)
    .getItems()
    .flatMap((goods) => DressShopItemInfo.init(goods) ?? []);
