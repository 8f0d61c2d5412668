import { GlobalData } from '#data/player/GlobalData';
import { view } from '#framework/view/view';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { EffectParams } from '#kit/effect/EffectParams';
import type { CmdRedPacketTakeRewardRspMsg } from '#protocol/net';
import { RedpacketGrabInfoDialogUI } from '#ui/redpacket/RedpacketGrabInfoDialog';
import { redPacketStyle } from '../looks';

/** Delay in milliseconds before the content appears, while the red packet's opening animation plays. */
const OPENING_MS = 2000;

/** Lists how many diamonds each player got from a red packet, largest share first. */
export class RedpacketGrabInfoDialog extends view(RedpacketGrabInfoDialogUI)<
  Pick<CmdRedPacketTakeRewardRspMsg, 'refId' | 'takeInfo'>
> {
  protected override onInitUI(): void {
    const { boxContent } = this.ui;
    const { isWorld } = redPacketStyle(this.args.refId);
    const middle = { x: this.ui.width / 2, y: this.ui.height / 2 };
    boxContent.visible = false;
    const opening = isWorld
      ? EffectParams.create('hongbao/hongbao_01', middle)
      : EffectParams.create('hongbao/hongbao_02', middle);
    EffectHelper.playSpine(opening, this.ui);
    this.ui.timer(OPENING_MS, () => {
      boxContent.visible = true;
    });
  }

  protected override updateUI(): void {
    const { head, imgBg, lbCount, lbCountInfo, lbDesc2, lbRemain, listInfo } = this.ui;
    const { refId, takeInfo } = this.args;
    const { open, row } = redPacketStyle(refId);
    const { level, playerId, vipLevel, vo } = GlobalData.player;
    const own = takeInfo.find(({ playerInfo }) => playerInfo?.playerId === playerId);
    imgBg.skin = open;
    head.setLv(own?.playerInfo?.level ?? level);
    head.setVipLv(own?.playerInfo?.vipLevel ?? vipLevel);
    head.setHead(own?.playerInfo?.playerPersonality ?? vo.playerPersonality);
    lbCount.text = own?.rewardCount ?? 0;
    lbDesc2.text = row?.desc ?? '';
    const sum = takeInfo.reduce((all, { rewardCount }) => all + rewardCount, 0);
    lbCountInfo.text = `${sum}/${row?.diamondCount ?? 0}`;
    lbRemain.text = `${takeInfo.length}/${row?.count ?? 0}`;
    listInfo.array = [...takeInfo]
      .sort((a, b) => b.rewardCount - a.rewardCount)
      .map((share, place) => ({ share, isBest: place === 0 }));
  }
}
