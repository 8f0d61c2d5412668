import { FunctionOpenRefMgr, GetAwayRefMgr } from '#data/ref/tables/CommonRefs';
import type { PointerEvent } from '#engine/Stage';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { PathUtil } from '#framework/util/PathUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { NewFunctionItemUI } from '#ui/identity/item/NewFunctionItem';

/** Game feature that a new level unlocks, with a description and a button that opens the feature. */
export class NewFunctionItem extends NewFunctionItemUI {
  set dataSource(way: number) {
    const place = GetAwayRefMgr.it.getGetAwayRefById(way);
    // `jumpClass` is the game feature that unlocks this navigation target. If it is 0, use the target's own id.
    const fnId = place?.jumpClass || way;
    const row = FunctionOpenRefMgr.it.getFunctionOpenRefById(fnId);
    this.imgIcon.skin = PathUtil.getSystemIcon(row?.icon || row?.icon2 || 'gift');
    this.lbName.text = row?.name ?? place?.name ?? '';
    this.lbUse.text = FunctionOpenRefMgr.it.getForeshowRefs().find(({ refId }) => refId === fnId)?.desc ?? '';
    this.btnGO.clickHandler = (tap: PointerEvent) => {
      if (GetWayMgr.it.pushMediatorOfIdWithoutArgs(way, tap)) ViewMgr.it.popByName('IdentityPromoteDialog');
    };
  }
}
