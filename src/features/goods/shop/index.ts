import type { Feature } from '#platform/Feature';
import { purchaseHandlers } from './after';
import { shopCtrl, vehicleShopBadges } from './badges';
import { ShopProxy } from './ShopProxy';
import { shopWays } from './ways';

/** Shops that sell items for currencies, some with goods that change several times a day. */
export const shopFeature: Feature = {
  proxies: [ShopProxy],
  ways: shopWays,
  badges: [shopCtrl, vehicleShopBadges],
  after: purchaseHandlers,
};
