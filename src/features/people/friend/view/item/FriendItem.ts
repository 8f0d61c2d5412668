import { identityName } from '#data/ref/tables/PlayerRefs';
import type { PointerEvent } from '#engine/Stage';
import { mayGiveFlowers } from '#features/contests/spokesman/mayGiveFlowers';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { pushView, submit } from '#kit/view/tap';
import { FriendItemUI } from '#ui/friend/item/FriendItem';
import type { FriendInfo } from '../../FriendInfo';
import { FriendProxy } from '../../FriendProxy';
import { presenceLabel } from '../friendRow';

interface Row {
  readonly friend: FriendInfo;
  /** Whether the friend is chosen for removal; undefined while the player isn't removing friends. */
  readonly picked?: boolean;
}

/** Row of the friend list, with buttons for the daily gift and for flowers. */
export class FriendItem extends FriendItemUI {
  private friend: FriendInfo | undefined;

  constructor() {
    super();
    this.btnGift.on('click', this, (tap: PointerEvent) => {
      tap.stopPropagation();
      this.exchange();
    });
    this.btnFlower.on('click', this, (tap: PointerEvent) => {
      tap.stopPropagation();
      const { playerId, nickname } = this.friend!;
      if (mayGiveFlowers()) pushView(this.btnFlower, 'ItemFlowerUseDialog', [playerId, nickname]);
    });
  }

  set selected(on: boolean) {
    this.imgRow.skin = `ui/kit/${on ? 'cardOn' : 'row'}.png`;
  }

  set dataSource(row: Row) {
    const { friend, picked } = row;
    this.friend = friend;
    this.playerHead.setData(friend.personality);
    this.playerHead.leadTo(friend.playerId);
    this.lbLv.text = `Lv.${friend.level}`;
    this.lbVip.text = `VIP ${friend.vipLevel}`;
    this.txtIdentity.text = identityName(friend.identityId);
    this.txtName.text = friend.nickname;
    this.txtOnline.html = presenceLabel(friend);
    this.txtPower.text = StringUtil.format(Language.Lang.l19, MathUtil.brief(friend.power));
    this.lbFriend.text = StringUtil.format(Language.kk4, friend.friendValue);
    const isChoosing = picked !== undefined;
    this.btnGift.visible = !isChoosing;
    this.btnFlower.visible = !isChoosing;
    this.btnChoose.visible = isChoosing;
    this.imgTick.visible = picked === true;
    this.showGift(friend);
  }

  private showGift({ canRewardGift, canSendGift }: FriendInfo): void {
    const { take, give } = Language.languageFriend;
    this.btnGift.skin = `ui/kit/small${canRewardGift ? 'Gold' : 'Green'}.png`;
    this.btnGift.label = canRewardGift ? take : give;
    this.btnGift.gray = !canRewardGift && !canSendGift;
  }

  private exchange(): void {
    const { canRewardGift, canSendGift, playerId } = this.friend!;
    if (canRewardGift) void submit(this.btnGift, () => FriendProxy.re.requestFriendRewardGift(playerId));
    else if (canSendGift) void submit(this.btnGift, () => FriendProxy.re.requestFriendSendGift(playerId));
    else gameHooks.showTips(Language.w82);
  }
}
