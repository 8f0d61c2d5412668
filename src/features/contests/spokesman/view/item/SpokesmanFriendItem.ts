import { CommonProxy } from '#data/player/CommonProxy';
import type { FriendInfo } from '#features/people/friend/FriendInfo';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { submit } from '#kit/view/tap';
import { SpokesmanFriendItemUI } from '#ui/spokesman/item/SpokesmanFriendItem';
import { SpokesmanProxy } from '../../SpokesmanProxy';
import { sendFriendRedPacket } from '../../sendFriendRedPacket';

interface Row {
  readonly friend: FriendInfo;
  /**
   * True in the list of friends who have received red packets before. Its rows show the number of received red packets,
   * and have a checkbox for selecting several friends.
   */
  readonly isRecord: boolean;
}

const keyOf = ({ playerId }: FriendInfo): string => `spokesman_${playerId}`;

/** Whether the friend is selected for sending red packets to several friends at once. */
export const isRedPacketSelected = (friend: FriendInfo): boolean => CommonProxy.re.getJson(keyOf(friend), false);

/** Friend in the list for red packets. Shows whether today's packet has been sent. */
export class SpokesmanFriendItem extends SpokesmanFriendItemUI {
  set dataSource(row: Row) {
    const { friend, isRecord } = row;
    const { nickname, friendValue, personality, playerId, rpIsSend, rpRecord, vipLevel } = friend;
    this.head.setData(personality);
    this.head.setVip(vipLevel);
    this.head.leadTo(playerId);
    this.lbName.text = `${nickname} Lv.${friend.level}`;
    this.lbFriendNum.text = StringUtil.format(
      isRecord ? Language.l80 : Language.kk4,
      isRecord ? rpRecord : friendValue,
    );
    this.btnGiveRedBag.visible = !rpIsSend;
    this.giveImg.visible = rpIsSend;
    this.btnGiveRedBag.clickHandler = () => {
      if (SpokesmanProxy.re.infoVO.dailyRPCount > 0) void submit(this.btnGiveRedBag, () => sendFriendRedPacket(friend));
      else gameHooks.showTips(Language.z18);
    };
    this.radioSelect.visible = isRecord;
    this.radioSelect.bind({
      get: () => isRedPacketSelected(friend),
      set: (on) => CommonProxy.re.sendPlayerAppendInfoSave(keyOf(friend), `${on}`, true),
    });
  }
}
