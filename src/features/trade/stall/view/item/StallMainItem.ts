/*
 * Fills a shortcut with the icon, name, lock and red dot of a feature, and opens that feature on a
 * tap. The look is set once from `OpenMgr.checkOpen`, where an empty text means unlocked, while a
 * tap checks the conditions again.
 */
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { Day } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { PathUtil } from '#framework/util/PathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UIHelper } from '#kit/UIHelper';
import { StallMainItemUI } from '#ui/stall/item/StallMainItem';

interface Entry {
  /** Icon name for `PathUtil.getSystemIcon`. */
  readonly skin: string;
  readonly funcId: number;
}

/** Shortcut between two game features: opens the caravan from the stalls, and the stalls from the caravan. */
export class StallMainItem extends StallMainItemUI {
  setData({ skin, funcId }: Entry): void {
    const row = FunctionOpenRefMgr.it.getFunctionOpenRefById(funcId);
    const lock = OpenMgr.checkOpen(funcId);
    this.bg.skin = PathUtil.getSystemIcon(skin);
    this.gray = lock !== '';
    this.imgLock.visible = lock !== '';
    // Shows why the feature is locked, or else its name. The label stays blank if the feature has
    // no row.
    this.lbLockTip.text = lock || (row?.name ?? '');
    RPMgr.setNode(this, RPPathMgr.prePath(funcId));
    this.clickHandler = (tap) => {
      // Counts days from the zero point of the server's opening time and rounds up, so 0.5 days
      // after it gives 1 and 1.5 days gives 2.
      const days = Math.ceil((TimerUtils.serverTime - TimerUtils.zeroPoint(TimerUtils.openServerTime)) / Day);
      // The stalls have a condition of their own on the server's age, which is answered with the
      // row's `desc`. Other features go straight to the general check.
      if (funcId === eOpenRefId.stall && row && days < row.openCondition1) UIHelper.showTips(row.desc);
      else if (OpenMgr.checkTipsOpen(funcId)) GetWayMgr.it.pushMediatorOfId(funcId, undefined, tap);
    };
  }
}
