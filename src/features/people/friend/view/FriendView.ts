import { wornPersonalityId } from '#data/player/PlayerData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { DesignationRefMgr } from '#data/ref/tables/PlayerRefs';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { pushView, submit } from '#kit/view/tap';
import { CmdPlayerPersonalityType } from '#protocol/net';
import { FriendViewUI } from '#ui/friend/FriendView';
import { friendCtrl } from '../badges';
import type { FriendInfo } from '../FriendInfo';
import { FriendProxy } from '../FriendProxy';
import { eFriendOperation, FriendListType } from '../FriendRules';
import { savedOutfitsOf } from '../savedOutfitsOf';
import { friendCountLabel } from './friendRow';

/** Friend list with daily gifts, and the outfits of the selected friend. */
export class FriendView extends view(FriendViewUI, eOpenRefId.friend) {
  /** Ids of the friends chosen for removal; null while the player isn't removing friends. */
  private picked: Set<number> | null = null;
  private friends: readonly FriendInfo[] = [];
  /** Id of the friend whose outfits are shown; null if there are no friends, undefined before the first update. */
  private shownId: number | null | undefined;
  /** True if the player selected the displayed friend. False if the view chose the first friend of the list. */
  private isChosen = false;

  protected override listens(): EventHandlers {
    return {
      [NotifyName.FRIEND_OPERATE]: this.updateUI,
      [NotifyName.FRIEND_INTERRACTION]: this.showList,
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.outfits.wornBy(ui.boxFemale, ui.imgGround);
    ui.list.selectEnable = true;
    ui.list.tapHandler = (_item, _cell, index) => this.tapRow(this.friends[index]!);
    this.bindNavigation();
    this.bindGifts();
    ui.btnDelete.on('click', this, () => this.setPicked(new Set()));
    ui.btnCancelDelete.clickHandler = () => this.setPicked(null);
    ui.btnConfirmDelete.clickHandler = () => this.removePicked();
    // Reload the list: the server doesn't broadcast which friends are online.
    void FriendProxy.re.requestFriendList(FriendListType.Friend);
  }

  private bindNavigation(): void {
    const { ui } = this;
    const doors = [
      [ui.btnRecommend, 'FriendAddView'],
      [ui.btnMeet, 'FriendAddView'],
      [ui.btnBlack, 'FriendBlackListView'],
      [ui.btnFlowerRecord, 'FriendFlowerView'],
    ] as const;
    for (const [control, view] of doors) control.on('click', this, () => pushView(control, view));
    RPMgr.setNode(ui.btnRecommend, friendCtrl.path(RPPath.FRIEND_NEW_INVITE));
    RPMgr.setNode(ui.btnGift, friendCtrl.path(RPPath.FRIEND_LIST, 'gift'));
    RPMgr.setNode(ui.btnRecived, friendCtrl.path(RPPath.FRIEND_LIST, 'recived'));
  }

  private bindGifts(): void {
    const { btnGift, btnRecived } = this.ui;
    btnGift.clickHandler = () => {
      if (FriendProxy.re.canSend()) void submit(btnGift, () => FriendProxy.re.requestFriendSendGift());
      else gameHooks.showTips(Language.w82);
    };
    btnRecived.clickHandler = () => {
      if (FriendProxy.re.canGetGift()) void submit(btnRecived, () => FriendProxy.re.requestFriendRewardGift());
      else gameHooks.showTips(Language.w81);
    };
  }

  /**
   * Displays the first friend of the list until the player selects a friend, who then stays selected until the
   * friendship ends.
   */
  protected override updateUI(): void {
    const friends = FriendProxy.re.getSortFriendList();
    const [first] = friends;
    this.isChosen &&= friends.some(({ playerId }) => playerId === this.shownId);
    if (!this.isChosen && (first?.playerId ?? null) !== this.shownId) this.showFriend(first);
    this.showList();
  }

  private showList(): void {
    const { ui, picked } = this;
    this.friends = FriendProxy.re.getSortFriendList();
    const hasFriends = this.friends.length > 0;
    ui.list.array = this.friends.map((friend) => ({ friend, picked: picked?.has(friend.playerId) }));
    // The order may have changed, so find the selected friend again.
    ui.list.selectedIndex = this.friends.findIndex(({ playerId }) => playerId === this.shownId);
    ui.txtNum.text = friendCountLabel();
    ui.imgNoneTips.text = Language.languageFriend.friendNoFriend;
    for (const button of [ui.btnGift, ui.btnRecived]) button.visible = hasFriends && !picked;
    for (const button of [ui.btnConfirmDelete, ui.btnCancelDelete]) button.visible = hasFriends && picked !== null;
    ui.btnMeet.visible = !hasFriends;
    ui.btnDelete.visible = hasFriends;
    ui.btnGift.gray = !FriendProxy.re.canSend();
    ui.btnRecived.gray = !FriendProxy.re.canGetGift();
  }

  private tapRow(friend: FriendInfo): void {
    const { picked } = this;
    if (!picked) {
      this.isChosen = true;
      this.showFriend(friend);
    } else {
      if (!picked.delete(friend.playerId)) picked.add(friend.playerId);
      this.showList();
    }
  }

  /** Displays a friend's title and outfits. The outfits appear when the friend's profile has loaded. */
  private showFriend(friend: FriendInfo | undefined): void {
    const { ui } = this;
    this.shownId = friend?.playerId ?? null;
    ui.playerBox.visible = friend !== undefined;
    ui.boxFemale.visible = friend !== undefined;
    const title = DesignationRefMgr.it.getDesignationRefById(
      wornPersonalityId(friend?.personality ?? [], CmdPlayerPersonalityType.designation),
    );
    ui.imgTitle.visible = title !== null;
    ui.imgTitle.skin = title ? PathUtil.getTitleUrl(title.designationRefId) : '';
    ui.lbTitle.text = title?.name ?? '';
    const card = friend && FriendProxy.re.sendOtherPlayerDesc(friend.playerId);
    void ui.outfits.show(card ? card.then((known) => known && savedOutfitsOf(known)) : null);
  }

  private setPicked(picked: Set<number> | null): void {
    this.picked = picked;
    this.showList();
  }

  private async removePicked(): Promise<void> {
    const picked = [...(this.picked ?? [])];
    if (picked.length > 0) {
      const { btnConfirmDelete } = this.ui;
      await submit(btnConfirmDelete, () => FriendProxy.re.requestFriendOpera(eFriendOperation.remove, picked));
    }
    if (!this.ui.destroyed) this.setPicked(null);
  }
}
