import { dyLimitBuyGiftCtrl } from '#features/packs/limitBuyGift/badges';
import { DyLimitBuyGiftProxy } from '#features/packs/limitBuyGift/DyLimitBuyGiftProxy';
import { DyLimitBuyGiftView } from '#features/packs/limitBuyGift/view/DyLimitBuyGiftView';
import { dyOneYuanBuyCtrl } from '#features/packs/oneYuanBuy/badges';
import { DyOneYuanBuyProxy } from '#features/packs/oneYuanBuy/DyOneYuanBuyProxy';
import { DyOneYuanBuyView } from '#features/packs/oneYuanBuy/view/DyOneYuanBuyView';
import { dyRechargeActivityCtrl } from '#features/payments/rechargeActivity/badges';
import { DyRechargeActivityProxy } from '#features/payments/rechargeActivity/DyRechargeActivityProxy';
import { DyRechargeActivityView } from '#features/payments/rechargeActivity/view/DyRechargeActivityView';
import type { FeatureTab } from '#features/town/funcOpen/FeatureTabs';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { DiamondView } from './DiamondView';

/** Tabs of the shop for real-money purchases, in display order. */
export const rechargeTabs: readonly FeatureTab[] = [
  {
    fnId: eOpenRefId.dyOneYuanBuy,
    page: () => DyOneYuanBuyView,
    isThere: () => !!DyOneYuanBuyProxy.re.findFirstOpenActivity(),
    badge: () => dyOneYuanBuyCtrl.path(),
  },
  {
    fnId: eOpenRefId.dyLimitBuyGift,
    page: () => DyLimitBuyGiftView,
    isThere: () => !!DyLimitBuyGiftProxy.re.findFirstOpenActivity(),
    badge: () => dyLimitBuyGiftCtrl.path(),
  },
  { fnId: eOpenRefId.diamondsRecharge, page: () => DiamondView, isThere: () => !gameHooks.hideRecharge() },
  {
    fnId: eOpenRefId.dyRechargeActivity,
    page: () => DyRechargeActivityView,
    isThere: () => !!DyRechargeActivityProxy.re.findFirstOpenActivity() && !gameHooks.hideRecharge(),
    badge: () => dyRechargeActivityCtrl.path(),
  },
];
