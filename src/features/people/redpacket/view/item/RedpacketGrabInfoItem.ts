import { GlobalData } from '#data/player/GlobalData';
import { Second } from '#framework/constants';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdRedPacketTakeInfo } from '#protocol/net';
import { RedpacketGrabInfoItemUI } from '#ui/redpacket/item/RedpacketGrabInfoItem';

interface Row {
  readonly share: CmdRedPacketTakeInfo;
  readonly isBest: boolean;
}

const [OWN_COLOUR, OTHER_COLOUR] = ['#ffeca0', '#ffffff'];

/** List row for a player who opened a red packet, with the diamonds that this player got. */
export class RedpacketGrabInfoItem extends RedpacketGrabInfoItemUI {
  set dataSource(row: Row) {
    const { playerInfo, rewardCount, takeTime } = row.share;
    this.head.setData(playerInfo?.playerPersonality ?? []);
    this.lbLv.text = `Lv.${playerInfo?.level ?? 0}`;
    this.lbVip.text = `VIP${playerInfo?.vipLevel ?? 0}`;
    this.lbName.text = playerInfo?.playerName ?? '';
    this.lbName.color = playerInfo?.playerId === GlobalData.player.playerId ? OWN_COLOUR : OTHER_COLOUR;
    this.lbTime.text = TimerUtils.format(longToNumber(takeTime) * Second, 'MM-dd hh:mm');
    this.lbCount.text = rewardCount;
    this.imgBest.visible = row.isBest;
  }
}
