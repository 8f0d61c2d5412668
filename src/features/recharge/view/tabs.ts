import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import type { FunctionTab } from '../../funcOpen/FunctionTabs';
import { dyLimitBuyGiftCtrl } from '../../limitBuyGift/badges';
import { DyLimitBuyGiftProxy } from '../../limitBuyGift/DyLimitBuyGiftProxy';
import { DyLimitBuyGiftView } from '../../limitBuyGift/view/DyLimitBuyGiftView';
import { dyOneYuanBuyCtrl } from '../../oneYuanBuy/badges';
import { DyOneYuanBuyProxy } from '../../oneYuanBuy/DyOneYuanBuyProxy';
import { DyOneYuanBuyView } from '../../oneYuanBuy/view/DyOneYuanBuyView';
import { dyRechargeActivityCtrl } from '../../rechargeActivity/badges';
import { DyRechargeActivityProxy } from '../../rechargeActivity/DyRechargeActivityProxy';
import { DyRechargeActivityView } from '../../rechargeActivity/view/DyRechargeActivityView';
import { DiamondView } from './DiamondView';

/** What is offered for real money, in this order. */
export const rechargeTabs: readonly FunctionTab[] = [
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
