import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { CmdShareType } from '#protocol/net';
import { WxFriendInviteViewUI } from '#ui/share/WxFriendInviteView';
import { wxFriendInviteCtrlFn } from '../badges';
import { WxShareProxy } from '../WxShareProxy';
import { showInvites } from './showInvites';
import { showWait } from './showWait';

/** Friends whom the player invited with cards of the host. */
export class WxFriendInviteView extends view(WxFriendInviteViewUI, eOpenRefId.WxFriendShare) {
  private showLists = (): void => {};

  protected override listens(): EventHandlers {
    const { ShareInfo, Share, ShareUpdateBc, ShareTaskReward } = CmdCode;
    return onAny([ShareInfo, Share, ShareUpdateBc, ShareTaskReward], this.updateUI);
  }

  protected override onInitUI(): void {
    const { ui } = this;
    // Also when it is grey: the player is told why.
    ui.btnInvite.clickHandler = () => WxShareProxy.re.doFriendShare();
    this.showLists = showInvites(ui, (kind) => wxFriendInviteCtrlFn.path(kind));
    void WxShareProxy.re.sendCmdShareInfo();
  }

  protected override updateUI(): void {
    this.showLists();
    showWait(this.ui, this.ui.btnInvite, CmdShareType.FriendShare);
  }
}
