import { NativeInviteViewUI } from '#ui/share/NativeInviteView';
import { nativeFriendInviteCtrl } from '../badges';
import { WxShareMgr } from '../WxShareMgr';
import { copyCode } from './copyCode';
import { showInvites } from './showInvites';

/** Page with the player's own code, the invited friends and the tasks that they complete together. */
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
