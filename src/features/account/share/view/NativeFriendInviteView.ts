import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { NativeFriendInviteViewUI } from '#ui/share/NativeFriendInviteView';
import { WxShareProxy } from '../WxShareProxy';
import { NativeCodeView } from './NativeCodeView';
import { NativeInviteView } from './NativeInviteView';

/** View of the native app with two pages: to invite friends by code, and to enter a friend's code. */
export class NativeFriendInviteView extends view(NativeFriendInviteViewUI, eOpenRefId.NativeFriendShare) {
  private readonly pages = [new NativeInviteView(), new NativeCodeView()];

  protected override listens(): EventHandlers {
    const { ShareInfo, Share, ShareUpdateBc, ShareTaskReward, ShareInvitationCode } = CmdCode;
    return onAny([ShareInfo, Share, ShareUpdateBc, ShareTaskReward, ShareInvitationCode], this.updateUI);
  }

  protected override onInitUI(): void {
    const { tab, container } = this.ui;
    for (const page of this.pages) container.addChild(page);
    tab.selectHandler = (chosen: number) => {
      for (const [index, page] of this.pages.entries()) page.visible = index === chosen;
    };
    tab.selectedIndex = 0;
    void WxShareProxy.re.sendCmdShareInfo();
  }

  protected override updateUI(): void {
    for (const page of this.pages) page.onUpdateUI();
  }
}
