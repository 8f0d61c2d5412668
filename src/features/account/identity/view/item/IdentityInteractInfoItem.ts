import { InteractionOptionRefMgr } from '#data/ref/tables/PlayerRefs';
import { FriendProxy } from '#features/people/friend/FriendProxy';
import { openShopForFlower } from '#features/people/friend/openShopForFlower';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { pushView } from '#kit/view/tap';
import type { CmdPrankHistoryVO } from '#protocol/net';
import { IdentityInteractInfoItemUI } from '#ui/identity/item/IdentityInteractInfoItem';

/** Prank or flowers that the player received, with a button to respond. */
export class IdentityInteractInfoItem extends IdentityInteractInfoItemUI {
  set dataSource(record: CmdPrankHistoryVO) {
    const { baseInfo, refId, guildName, time } = record;
    const { playerId = 0, nickname: name = '' } = baseInfo ?? {};
    const isFlowers = refId === 0;
    this.viewHead.setData(baseInfo?.playerPersonality ?? []);
    this.viewHead.leadTo(playerId);
    this.lbName.text = name;
    this.lbGuildName.text = guildName || Language.p57;
    this.lbLineTime.text = TimerUtils.timerToStringData3(longToNumber(time));
    this.lbDesc.text = isFlowers ? Language.kk16 : (InteractionOptionRefMgr.it.getInteractionRef(refId)?.text ?? '');
    this.lbDesc.color = isFlowers ? '#57a74f' : '#ff625f';
    this.btnOperation.label = isFlowers ? Language.kk5 : Language.kk6;
    this.btnOperation.clickHandler = () => {
      if (!isFlowers) pushView(this.btnOperation, 'ChatInteractDialog', { playerId, name });
      else if (FriendProxy.re.getFriendInfo(playerId))
        pushView(this.btnOperation, 'ItemFlowerUseDialog', [playerId, name]);
      // Flowers can be sent directly only to friends. For other players, open one of their shops to leave the flower
      // there.
      else void openShopForFlower(this.btnOperation, playerId, 0, name);
    };
  }
}
