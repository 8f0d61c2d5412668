/*
 * Picks one announced feature and shows its picture and caption on the main city button, which
 * opens the dialog when tapped. The choice depends on what FuncForeshowProxy knows about claims
 * and what OpenMgr knows about unlocking, so messages about either lead back to `refresh`. The
 * class draws on the main city's own view and stores no choice of its own.
 */
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { SMediator } from '#framework/view/SMediator';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { MainCityViewUI } from '#ui/mainCity/MainCityView';
import { FuncForeshowProxy } from '../FuncForeshowProxy';
import { splitLockText } from '../splitLockText';

/** Main city button that announces the next game feature to unlock, or an unclaimed reward for an unlocked one. */
export class ForeshowButton extends SMediator {
  static override readonly NAME: string = 'ForeshowButton';

  protected override listens(): EventHandlers {
    const { FuncForeShowInfo, FuncForeShowReward, FuncOpenBc, FuncCloseBc } = CmdCode;
    return onAny([FuncForeShowInfo, FuncForeShowReward, FuncOpenBc, FuncCloseBc], this.refresh);
  }

  private get ui(): MainCityViewUI {
    return this.view as MainCityViewUI;
  }

  override onRegister(): void {
    const { boxFuncForeshow } = this.ui;
    boxFuncForeshow.on('click', this, () => pushView(boxFuncForeshow, 'FuncForeshowDialog'));
    RPMgr.setNode(boxFuncForeshow, RPPathMgr.prePath(eOpenRefId.foreshow));
    // The listeners only react to later messages, so the current state has to be drawn once here.
    this.refresh();
  }

  private refresh(): void {
    const { boxFuncForeshow, imgFuncForeshow, lbFuncForeshow } = this.ui;
    const rows = FunctionOpenRefMgr.it.getForeshowRefs().filter(({ refId }) => FuncForeshowProxy.re.isPending(refId));
    // A claimable reward goes first, even if a locked feature precedes it in the table. Without
    // one, the first pending row is announced. Once no row is pending, `next` is undefined and the
    // button is hidden.
    const next = rows.find(({ refId }) => FuncForeshowProxy.re.isClaimable(refId)) ?? rows[0];
    boxFuncForeshow.visible = next !== undefined && OpenMgr.checkOpenId(eOpenRefId.foreshow);
    // Don't load the picture of a hidden button.
    if (!next || !boxFuncForeshow.visible) return;
    const fn = FunctionOpenRefMgr.it.getFunctionOpenRefById(next.refId)!;
    const isOpen = OpenMgr.checkOpenId(next.refId);
    imgFuncForeshow.skin = PathUtil.getForeshow(next.pic);
    // With the unlock text "达到5级后开启", a locked feature reads "达到5级后" followed by its name.
    // Required days since the server opened are left out.
    lbFuncForeshow.text = isOpen
      ? StringUtil.format(Language.giftOf, fn.name)
      : `${splitLockText(fn).condition} ${fn.name}`;
  }
}
