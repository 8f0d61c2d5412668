import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { CmdShareType } from '#protocol/net';
import { WxShareViewUI } from '#ui/share/WxShareView';
import { WxShareMgr } from '../WxShareMgr';
import { shareCooldownText, WxShareProxy } from '../WxShareProxy';
import { showShareCooldown } from './showShareCooldown';

const KIND = CmdShareType.DailyShare;

/** Shares the game with friends, for a reward that is available a few times a day. */
export class WxShareView extends view(WxShareViewUI, eOpenRefId.WxDayShare) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.ShareInfo, CmdCode.Share, CmdCode.ShareUpdateBc], this.updateUI);
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.btn.clickHandler = () => this.share();
    ui.listReward.array = ItemUtils.design2itemList(WxShareMgr.it.getShareConfigRef(KIND)?.reward ?? '');
    void WxShareProxy.re.sendCmdShareInfo();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { done, max } = WxShareMgr.it.stateOf(KIND);
    ui.lblCur.text = `${Language.c50}${done}/`;
    ui.lblMax.text = max;
    ui.maxTips.visible = done >= max;
    showShareCooldown(ui, ui.btn, KIND);
  }

  private share(): void {
    const wait = WxShareMgr.it.stateOf(KIND).free - TimerUtils.serverTime;
    if (!this.ui.btn.gray) WxShareProxy.re.doShare(KIND);
    else gameHooks.showTips(wait > 0 ? shareCooldownText(wait) : Language.c59);
  }
}
