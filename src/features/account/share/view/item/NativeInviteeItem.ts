import { Language } from '#framework/Language';
import { copyInvitationCode } from '../copyInvitationCode';
import { WxFriendInviteeItem } from './WxFriendInviteeItem';

/** Invited friend in the app. Tapping a free cell copies the invitation code. */
export class NativeInviteeItem extends WxFriendInviteeItem {
  override $varName = 'NativeInviteeItem';

  protected override get inviteText(): string {
    return Language.zz23;
  }

  protected override doShareNotData(): void {
    copyInvitationCode();
  }
}
