/*
 * Draws the blocked players from the list that `FriendProxy` holds. Opening the view only sends a
 * request, and `show` runs when one of the two notifications arrives. Unblocking takes the same
 * path: the tap sends the operation, and the row stays until a notification causes a redraw.
 */
import { EventCenter } from '#framework/facade/EventCenter';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { submitThenPause } from '#kit/view/tap';
import { FriendBlackListViewUI } from '#ui/friend/FriendBlackListView';
import { FriendProxy } from '../FriendProxy';
import { eFriendOperation, FriendListType } from '../FriendRules';
import { friendRow } from './friendRow';

/** List of blocked players, where the player can unblock them. */
export class FriendBlackListView extends view(FriendBlackListViewUI) {
  protected override listens(): EventHandlers {
    return onAny([NotifyName.FRIEND_BLACK, NotifyName.FRIEND_OPERATE], this.show);
  }

  protected override onInitUI(): void {
    void FriendProxy.re.requestFriendList(FriendListType.Black);
  }

  private show(): void {
    const { list } = this.ui;
    const blocked = FriendProxy.re.getList(FriendListType.Black);
    list.visible = blocked.length > 0;
    // Each row keeps its own player's id in the tap handler, so a redraw in the meantime can't
    // direct the request to another player.
    list.array = blocked.map((info) =>
      friendRow(info, {
        label: Language.languageFriend.unblock,
        tap: (control) =>
          submitThenPause(control, () => FriendProxy.re.requestFriendOpera(eFriendOperation.unblock, [info.playerId])),
      }),
    );
  }

  protected override finalClose(): void {
    // Carries the name of this view, so that listeners can tell which dialog has closed.
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, FriendBlackListView.NAME);
  }
}
