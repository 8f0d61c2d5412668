import { NativeInviteViewUI } from '#ui/share/NativeInviteView';
import { nativeFriendInviteCtrl } from '../badges';
import { WxShareMgr } from '../WxShareMgr';
import { copyCode } from './copyCode';
import { showInvites } from './showInvites';

/** Her code for others, and what those bring her who came with it. */
export class NativeInviteView extends NativeInviteViewUI {
  private readonly showLists = showInvites(this, (kind) => nativeFriendInviteCtrl.path(kind));

  constructor() {
    super();
    this.btnCopy.clickHandler = copyCode;
  }

  onUpdateUI(): void {
    this.showLists();
    this.lbMyCode.text = WxShareMgr.it.InvitationCode;
  }
}
