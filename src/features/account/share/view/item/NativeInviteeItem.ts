import { Language } from '#framework/Language';
import { copyCode } from '../copyCode';
import { WxFriendInviteeItem } from './WxFriendInviteeItem';

/** In the app friends are invited with a code. */
export class NativeInviteeItem extends WxFriendInviteeItem {
  override $varName = 'NativeInviteeItem';

  protected override get inviteText(): string {
    return Language.zz23;
  }

  protected override doShareNotData(): void {
    copyCode();
  }
}
