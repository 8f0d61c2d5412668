import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId, eShopType } from '#framework/enums/shops';
import type { Feature } from '#platform/Feature';
import { shopCtrl } from './badges';
import { ShopProxy } from './ShopProxy';

export const shopFeature: Feature = {
  proxies: [ShopProxy],
  ways: {
    [eOpenRefId.shop]: () => ShopProxy.re.openShopViewById(eShopId.HundredGoodsShop),
    [eOpenRefId.mainShop]: ({ itemId }) => ShopProxy.re.openShopViewById(eShopId.HundredGoodsShop, null, itemId),
    [eOpenRefId.talentShop]: () => ShopProxy.re.openShopViewByType(eShopType.Talent),
  },
  badges: [shopCtrl],
};
