import { FriendProxy } from '#features/people/friend/FriendProxy';
import { friendRow } from '#features/people/friend/view/friendRow';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { ChaAddPrivateDialogUI } from '#ui/chat/ChaAddPrivateDialog';
import { ChatUtils } from '../ChatUtils';

/** Lets the player choose a friend for a private chat. */
export class ChaAddPrivateDialog extends view(ChaAddPrivateDialogUI, eOpenRefId.chat) {
  /** Search text: part of a friend's name. */
  private searchText = '';

  protected override listens(): EventHandlers {
    return onAny([NotifyName.FRIEND_OPERATE], this.updateUI);
  }

  protected override onInitUI(): void {
    const { input, btnSearch } = this.ui;
    btnSearch.clickHandler = () => {
      if (FriendProxy.re.getFriendList().length === 0) gameHooks.showTips(Language.p291);
      this.searchText = input.text;
      this.updateUI();
      input.text = '';
    };
  }

  protected override updateUI(): void {
    const { list, boxNone, labOnline } = this.ui;
    const { re } = FriendProxy;
    const { friendNoFriend, friendSearchNotExist } = Language.languageFriend;
    const count = re.getFriendList().length;
    const found = re.getSortFriendList().filter(({ nickname }) => nickname.includes(this.searchText));
    labOnline.text = StringUtil.format(Language.friendsOnline, re.getOnlineFriendNum(), count);
    boxNone.text = count > 0 ? friendSearchNotExist : friendNoFriend;
    list.array = found.map((friend) =>
      friendRow(friend, {
        label: Language.talk,
        tap: () => {
          this.destroy();
          ChatUtils.addPrivatrChat(friend);
        },
      }),
    );
  }
}
