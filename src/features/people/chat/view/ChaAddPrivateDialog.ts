import { FriendProxy } from '#features/people/friend/FriendProxy';
import { friendRow } from '#features/people/friend/view/friendRow';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { ChaAddPrivateDialogUI } from '#ui/chat/ChaAddPrivateDialog';
import { ChatUtils } from '../ChatUtils';

/** With which friend she wants to talk. */
export class ChaAddPrivateDialog extends view(ChaAddPrivateDialogUI, eOpenRefId.chat) {
  protected override onInitUI(): void {
    const { input, btnSearch, labOnline } = this.ui;
    const { re } = FriendProxy;
    labOnline.text = StringUtil.format(Language.friendsOnline, re.getOnlineFriendNum(), re.getFriendList().length);
    btnSearch.clickHandler = () => {
      if (re.getFriendList().length === 0) gameHooks.showTips(Language.p291);
      this.show(input.text);
      input.text = '';
    };
    this.show('');
  }

  private show(part: string): void {
    const { list, boxNone } = this.ui;
    const { friendNoFriend, friendSearchNotExist } = Language.languageFriend;
    const found = FriendProxy.re.getSortFriendList().filter(({ nickname }) => nickname.includes(part));
    boxNone.text = FriendProxy.re.getFriendList().length > 0 ? friendSearchNotExist : friendNoFriend;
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
