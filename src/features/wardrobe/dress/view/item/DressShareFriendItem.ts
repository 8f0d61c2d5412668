import { identityName } from '#data/ref/tables/PlayerRefs';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { submit } from '#kit/view/tap';
import { ChatChannel } from '#protocol/net';
import { DressShareFriendItemUI } from '#ui/dress/item/DressShareFriendItem';
import { DressProxy } from '../../DressProxy';
import type { Friend } from '../../hooks';

/** Friend who can receive the player's outfit. */
export class DressShareFriendItem extends DressShareFriendItemUI {
  private friend: Friend | null = null;

  constructor() {
    super();
    const { btnShare } = this;
    btnShare.clickHandler = () => {
      if (!OpenMgr.checkTipsOpen(eOpenRefId.privateChat)) return;
      void submit(btnShare, () => DressProxy.re.requestClothingShare(ChatChannel.Private, this.friend!.playerId));
    };
  }

  set dataSource(friend: Friend) {
    this.friend = friend;
    this.lblName.text = friend.nickname;
    this.viewTitle.text = identityName(friend.identityId);
    this.lblPower.text = MathUtil.brief(friend.power);
    this.lblGuild.text = friend.guildName || Language.p176;
    this.lblValue.text = `${friend.friendValue}`;
    this.viewHead.setData(friend.personality);
    this.viewHead.setVip(friend.vipLevel);
    this.viewHead.leadTo(friend.playerId);
    this.btnShare.gray = !OpenMgr.checkOpenId(eOpenRefId.privateChat);
    this.boxTime.standFor(this.btnShare);
  }
}
