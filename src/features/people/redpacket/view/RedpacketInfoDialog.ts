import { GlobalData } from '#data/player/GlobalData';
import type { Node } from '#engine/Node';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { ownRankEntry, rankEntryOf } from '#features/contests/rank/view/ranked';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdRankType, type CmdRedPacketInfo } from '#protocol/net';
import { RedpacketInfoDialogUI } from '#ui/redpacket/RedpacketInfoDialog';
import { redPacketCtrl } from '../badges';
import { RedPacketProxy } from '../RedPacketProxy';

const { redPacketRank } = CmdRankType;

const levelLabel = ({ level, vipLevel }: { readonly level: number; readonly vipLevel: number }): string =>
  `Lv.${level} VIP${vipLevel}`;

/** Red packets that the player can take or send, and the ranking of players by diamonds given. */
export class RedpacketInfoDialog extends view(RedpacketInfoDialogUI, eOpenRefId.Redpacket) {
  protected override listens(): EventHandlers {
    const { RankInfo, RedPacketList, RedPacketPersonalList, RedPacketSend, RedPacketNewBc } = CmdCode;
    return {
      ...onAny([NotifyName.REDPACK_COUNT_REFRESH, RedPacketList], this.showReceived),
      ...onAny([RedPacketPersonalList, RedPacketSend, RedPacketNewBc], this.showOwn),
      [RankInfo]: this.showRank,
    };
  }

  protected override onInitUI(): void {
    const { boxOwn, boxRank, boxReceived, listReceived, tab } = this.ui;
    const { re } = RedPacketProxy;
    const pages = [
      { box: boxReceived, label: Language.takePackets, badge: redPacketCtrl.path('info'), ask: () => {} },
      { box: boxOwn, label: Language.sendPackets, ask: () => {} },
      { box: boxRank, label: Language.packetRank, ask: () => void RankProxy.re.sendRankInfo(redPacketRank) },
    ];
    listReceived.tapHandler = (packet: CmdRedPacketInfo, cell: Node) => this.take(packet, cell);
    bindTabs(tab, pages, {
      label: ({ label }) => label,
      badge: ({ badge }) => badge,
      select: (page) => {
        for (const { box } of pages) box.visible = box === page.box;
        page.ask();
      },
    });
    void re.sendRedPacketList();
    void re.sendRedPacketPersonalList();
  }

  private take({ baseInfo, playerInfo }: CmdRedPacketInfo, cell: Node): void {
    const { re } = RedPacketProxy;
    if (!re.isCanReceivedRedpacket()) gameHooks.showTips(Language.kk38);
    else void submit(cell, () => re.sendRedPacketTakeReward(baseInfo?.uniqueId ?? '', playerInfo?.playerId ?? 0));
  }

  private showReceived(): void {
    const { lbTip, listReceived } = this.ui;
    const { canReceivedRedPacket, dailyCount, getRedpacketReceivedArr } = RedPacketProxy.re;
    lbTip.text = StringUtil.format(Language.kk37, dailyCount - canReceivedRedPacket, dailyCount);
    listReceived.array = getRedpacketReceivedArr();
  }

  private showOwn(): void {
    this.ui.listOwn.array = RedPacketProxy.re.getRedpacketSendArr();
  }

  private showRank(): void {
    const { listRank, own } = this.ui;
    const { re } = RankProxy;
    const scoreIcon = 'ui/kit/icon/diamond.png';
    listRank.array = re
      .rankList(redPacketRank)
      .map((row) => ({ ...rankEntryOf(row), title: levelLabel(row.data), scoreIcon }));
    const title = levelLabel(GlobalData.player);
    own.show({ ...ownRankEntry(re.myRankVO(redPacketRank)), title, scoreIcon });
  }
}
