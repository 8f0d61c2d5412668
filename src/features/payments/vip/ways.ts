import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import type { PointerEvent } from '#engine/Stage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import type { NavigationActions } from '#framework/jump/GetWayMgr';
import { pushView } from '#kit/view/tap';
import { VipLevelRefMgr } from './VipRefs';

/** Views that open for the navigation targets about VIP levels and VIP packs. */
export const vipWays: NavigationActions = {
  [eOpenRefId.vip]: 'VipDetailView',
  [eOpenRefId.VipChargeGift]: 'VipChargeGift',
};

/** Offers the VIP level that unlocks a game feature early. Does nothing if there is no such level. */
export function openVipDialog(fnId: number, tap?: PointerEvent): void {
  const row = FunctionOpenRefMgr.it.getFunctionOpenRefById(fnId);
  if (gameHooks.hideRecharge() || !row?.vipOpen || !VipLevelRefMgr.it.getVipLevelRefById(row.vipOpen)) return;
  pushView(tap?.currentTarget, 'VipDialog', [row.desc, row.vipOpen]);
}
