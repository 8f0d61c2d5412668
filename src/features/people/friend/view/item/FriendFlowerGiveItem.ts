import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { pushView } from '#kit/view/tap';
import { FriendFlowerGiveItemUI } from '#ui/friend/item/FriendFlowerGiveItem';
import { parseFlowerEffect } from '../../FlowerRules';
import type { FriendFlowerLogVO } from '../../FriendFlowerVO';
import { FriendProxy } from '../../FriendProxy';

interface Row {
  readonly log: FriendFlowerLogVO;
  /** True if the player gave the flowers, false if the player received them. */
  readonly isGiven: boolean;
}

/** Row of the flower record: a gift with its friendship and charm points. */
export class FriendFlowerGiveItem extends FriendFlowerGiveItemUI {
  set dataSource(row: Row) {
    const { isGiven, log } = row;
    const { otherPlayerInfo, flowerRefId, count, sendTime } = log.event;
    const { playerId = 0, nickname = '', playerPersonality = [] } = otherPlayerInfo ?? {};
    const ref = ItemRefMgr.it.getItemRef(flowerRefId);
    const [friendship, charm] = parseFlowerEffect(ref?.effectValue ?? '');
    const friendValue = FriendProxy.re.getFriendInfo(playerId)?.friendValue ?? 0;
    this.viewHead.setData(playerPersonality);
    this.viewHead.leadTo(playerId);
    this.labName.text = nickname;
    this.labFriendshipNum.text = StringUtil.format(Language.kk4, friendValue);
    this.labGiveCount.text = isGiven ? Language.xf81 : Language.xf82;
    this.labCharm.text = isGiven ? Language.xf85 : Language.xf86;
    this.imgItem.skin = PathUtil.getItem(ref?.icon ?? '');
    this.labFlowerNum.text = count;
    this.labFriendshipGiveNum.text = `+${friendship * count}`;
    this.labFriendshipCharmNum.text = `+${charm * count}`;
    this.labGiveTime.text = TimerUtils.timeFormat(longToNumber(sendTime), 'yyyy年MM月dd日 hh:mm:ss');
    this.imgNew.visible = log.isNew;
    this.btnRebate.visible = !isGiven;
    this.btnRebate.clickHandler = () => pushView(this.btnRebate, 'ItemFlowerUseDialog', [playerId, nickname]);
  }
}
