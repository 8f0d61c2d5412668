import { hiddenTodayByKey } from '#features/activities/activity/popupHiddenToday';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { KFStallPushViewUI } from '#ui/stall/kfStall/KFStallPushView';
import { KFStallMgr } from '../../KFStallMgr';
import { KFStallProxy } from '../../KFStallProxy';

/** Invitation to the night market after a login. The player can turn it off for the day. */
export class KFStallPushView extends view(KFStallPushViewUI, eOpenRefId.kfStall) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.KfStallInfo], this.updateUI);
  }

  protected override onInitUI(): void {
    const { btnGo, imgBg, checkBox, timeLine } = this.ui;
    for (const control of [btnGo, imgBg])
      control.clickHandler = (tap) => {
        this.destroy();
        GetWayMgr.it.pushMediatorOfId(eOpenRefId.kfStall, undefined, tap);
      };
    checkBox.bind(hiddenTodayByKey(TEMP_DATA_KEY.KFSTALL_LOGIN_PUSH));
    timeLine.untilMonday();
    void KFStallProxy.re.sendKFStallInfo();
  }

  protected override updateUI(): void {
    this.ui.serverList.text = KFStallMgr.it.serverNames.join(' · ');
  }
}
