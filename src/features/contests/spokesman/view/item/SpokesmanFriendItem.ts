import { CommonProxy } from '#data/player/CommonProxy';
import type { FriendInfo } from '#features/people/friend/FriendInfo';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { submit } from '#kit/view/tap';
import { SpokesmanFriendItemUI } from '#ui/spokesman/item/SpokesmanFriendItem';
import { SpokesmanProxy } from '../../SpokesmanProxy';
import { sendToFriend } from '../../sendToFriend';

interface Row {
  readonly friend: FriendInfo;
  /** Among those who had some before: with what they had, and a tick for the next time. */
  readonly isRecord: boolean;
}

const keyOf = ({ playerId }: FriendInfo): string => `spokesman_${playerId}`;

/** She is among those who are given red packets together. */
export const isChosen = (friend: FriendInfo): boolean => CommonProxy.re.getJson(keyOf(friend), false);

/** A friend of the spokesman, and whether she has had her red packet today. */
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
      if (SpokesmanProxy.re.infoVO.dailyRPCount > 0) void submit(this.btnGiveRedBag, () => sendToFriend(friend));
      else gameHooks.showTips(Language.z18);
    };
    this.radioSelect.visible = isRecord;
    this.radioSelect.bind({
      get: () => isChosen(friend),
      set: (on) => CommonProxy.re.sendPlayerAppendInfoSave(keyOf(friend), `${on}`, true),
    });
  }
}
