import { NativeInviteViewUI } from '#ui/share/NativeInviteView';
import { nativeFriendInviteCtrl } from '../badges';
import { WxShareMgr } from '../WxShareMgr';
import { bindInvites } from './bindInvites';
import { copyInvitationCode } from './copyInvitationCode';

/** Page with the player's invitation code, the invited friends and the tasks that these friends complete together. */
export class NativeInviteView extends NativeInviteViewUI {
  private readonly showLists = bindInvites(this, (kind) => nativeFriendInviteCtrl.path(kind));

  constructor() {
    super();
    this.btnCopy.clickHandler = copyInvitationCode;
  }

  onUpdateUI(): void {
    this.showLists();
    this.lbMyCode.text = WxShareMgr.it.InvitationCode;
  }
}
