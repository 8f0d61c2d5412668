/*
 * Switches between the two pages and passes each server event to the page it concerns. `refresh`
 * reaches a page even while it is hidden, so its rows are current when the player returns. `open`
 * runs on selection and lets a page load its data the first time.
 */
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPath } from '#framework/enums/RPPath';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { FriendAddViewUI } from '#ui/friend/FriendAddView';
import { friendCtrl } from '../badges';
import { friendCountLabel } from './friendRow';

/** Two pages: one to find new friends, one to answer friend applications. */
export class FriendAddView extends view(FriendAddViewUI) {
  protected override listens(): EventHandlers {
    const { FriendFind, FriendRecommendList, FriendApply, FriendApplyOpera, FriendApplyList, FriendApplyBc } = CmdCode;
    const { pageAdd, pageApply } = this.ui;
    return {
      ...onAny([FriendFind, FriendRecommendList, FriendApply], () => pageAdd.refresh()),
      ...onAny([FriendApplyOpera, FriendApplyList, FriendApplyBc], () => pageApply.refresh()),
      // A changed friendship touches three things: the friend count, the search results that need
      // no button any more, and the waiting applications.
      [NotifyName.FRIEND_OPERATE]: () => {
        this.showCount();
        pageAdd.refresh();
        pageApply.refresh();
      },
    };
  }

  protected override onInitUI(): void {
    const { btnAdd, btnApply } = this.ui;
    btnAdd.clickHandler = () => this.selectPage(true);
    btnApply.clickHandler = () => this.selectPage(false);
    RPMgr.setNode(btnApply, friendCtrl.path(RPPath.FRIEND_NEW_INVITE));
    this.showCount();
    // Selecting a page also opens it, so this call sends the first request for suggestions.
    this.selectPage(true);
  }

  private selectPage(toAdd: boolean): void {
    const { btnAdd, btnApply, pageAdd, pageApply } = this.ui;
    btnAdd.selected = toAdd;
    btnApply.selected = !toAdd;
    pageAdd.visible = toAdd;
    pageApply.visible = !toAdd;
    (toAdd ? pageAdd : pageApply).open();
  }

  private showCount(): void {
    this.ui.lbFriend.text = friendCountLabel();
  }
}
