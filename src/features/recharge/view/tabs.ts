import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import type { ViewClass } from '#framework/view/BaseMediator';
import { dyRechargeActivityCtrl } from '../../rechargeActivity/badges';
import { DyRechargeActivityProxy } from '../../rechargeActivity/DyRechargeActivityProxy';
import { DyRechargeActivityView } from '../../rechargeActivity/view/DyRechargeActivityView';
import { DiamondView } from './DiamondView';

export interface RechargeTab {
  /** Its function: the tab is called like it, and there only while it is open. */
  readonly fnId: number;
  readonly page: () => ViewClass;
  isThere(): boolean;
  /** The path of its badge. */
  badge?(): string;
}

/** What is offered for real money, in this order. */
export const rechargeTabs: readonly RechargeTab[] = [
  { fnId: eOpenRefId.diamondsRecharge, page: () => DiamondView, isThere: () => !gameHooks.hideRecharge() },
  {
    fnId: eOpenRefId.dyRechargeActivity,
    page: () => DyRechargeActivityView,
    isThere: () => !!DyRechargeActivityProxy.re.findFirstOpenActivity() && !gameHooks.hideRecharge(),
    badge: () => dyRechargeActivityCtrl.path(),
  },
];
