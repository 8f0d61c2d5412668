import { Second } from '#framework/constants';
import { Language } from '#framework/Language';
import { countdown, stopCountdown } from '#framework/time/countdown';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdRedPacketInfo } from '#protocol/net';
import { RedpacketReceiveItemUI } from '#ui/redpacket/item/RedpacketReceiveItem';
import { redPacketStyle } from '../../looks';
import { showRedPacket } from '../showRedPacket';

/** Red packet that the player can take, with the time until it expires. */
export class RedpacketReceiveItem extends RedpacketReceiveItemUI {
  set dataSource(packet: CmdRedPacketInfo) {
    stopCountdown(this);
    const refId = packet.baseInfo?.refId ?? 0;
    showRedPacket(this, refId);
    this.lbTitle.text = redPacketStyle(refId).row?.name ?? '';
    this.lbName.text = packet.playerInfo?.playerName ?? '';
    countdown(this, longToNumber(packet.expireTime) * Second, (left) => {
      this.lbLeftTime.text = `${Language.p361}:${TimerUtils.leftTime(left)}`;
    });
  }
}
