import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { CmdShareType } from '#protocol/net';
import { WxFriendInviteViewUI } from '#ui/share/WxFriendInviteView';
import { wxFriendInviteCtrlFn } from '../badges';
import { WxShareProxy } from '../WxShareProxy';
import { bindInvites } from './bindInvites';
import { showShareCooldown } from './showShareCooldown';

/** Invites friends with share cards of the mini-game host, and lists the friends who have joined. */
export class WxFriendInviteView extends view(WxFriendInviteViewUI, eOpenRefId.WxFriendShare) {
  private showLists = (): void => {};

  protected override listens(): EventHandlers {
    const { ShareInfo, Share, ShareUpdateBc, ShareTaskReward } = CmdCode;
    return onAny([ShareInfo, Share, ShareUpdateBc, ShareTaskReward], this.updateUI);
  }

  protected override onInitUI(): void {
    const { ui } = this;
    // The button works even while it is grey: `doFriendShare` then shows the reason.
    ui.btnInvite.clickHandler = () => WxShareProxy.re.doFriendShare();
    this.showLists = bindInvites(ui, (kind) => wxFriendInviteCtrlFn.path(kind));
    void WxShareProxy.re.sendCmdShareInfo();
  }

  protected override updateUI(): void {
    this.showLists();
    showShareCooldown(this.ui, this.ui.btnInvite, CmdShareType.FriendShare);
  }
}
