import { Language } from '#framework/Language';
import { copyInvitationCode } from '../copyInvitationCode';
import { WxFriendInviteeItem } from './WxFriendInviteeItem';

/** Cell of the friend list in the native app: an invited friend, or an empty cell that copies the invitation code. */
export class NativeInviteeItem extends WxFriendInviteeItem {
  override $varName = 'NativeInviteeItem';

  protected override get inviteText(): string {
    return Language.zz23;
  }

  protected override doShareNotData(): void {
    copyInvitationCode();
  }
}
