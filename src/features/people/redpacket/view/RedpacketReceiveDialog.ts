import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import type { CmdRedPacketInfo } from '#protocol/net';
import { RedpacketReceiveDialogUI } from '#ui/redpacket/RedpacketReceiveDialog';
import { RedPacketProxy } from '../RedPacketProxy';
import { showRedPacket } from './showRedPacket';

/** Offers a red packet that was sent to the player. A tap anywhere opens it. */
export class RedpacketReceiveDialog extends view(RedpacketReceiveDialogUI)<CmdRedPacketInfo> {
  protected override updateUI(): void {
    const { head, lbName } = this.ui;
    const { baseInfo, playerInfo } = this.args;
    showRedPacket(this.ui, baseInfo?.refId ?? 0);
    head.setLv(playerInfo?.level ?? 0);
    head.setVipLv(playerInfo?.vipLevel ?? 0);
    head.setHead(playerInfo?.playerPersonality ?? []);
    lbName.text = StringUtil.format(Language.kk41, playerInfo?.playerName ?? '');
    this.ui.clickHandler = () => {
      void submit(this.ui, () =>
        RedPacketProxy.re.sendRedPacketTakeReward(baseInfo?.uniqueId ?? '', playerInfo?.playerId ?? 0),
      );
      this.destroy();
    };
  }
}
