import { GlobalData } from '#data/player/GlobalData';
import type { Node } from '#engine/Node';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdRankType } from '#protocol/net';
import { FarmRankDialogUI } from '#ui/farmActivity/FarmRankDialog';

const { dyFarmActivity } = CmdRankType;

/** Ranking of the harvest contest. A tap on a player opens that player's farm. */
export class FarmRankDialog extends view(FarmRankDialogUI, eOpenRefId.farmActivity) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.RankInfo], this.updateUI);
  }

  protected override onInitUI(): void {
    if (!bindActivity(this, CmdEnumActivityType.farmActivity)) return;
    this.ui.list.tapHandler = ({ playerId = 0 }, cell: Node) => {
      if (playerId === GlobalData.player.playerId) pushView(cell, 'FarmView');
      else pushView(cell, 'FarmOtherView', playerId);
    };
    void RankProxy.re.sendRankInfo(dyFarmActivity);
  }

  protected override updateUI(): void {
    const rows = RankProxy.re.rankList(dyFarmActivity);
    this.ui.list.array = rows.map((row) => ({
      place: row.getRank(),
      playerId: row.getPlayerId(),
      name: row.getNickname(),
      score: row.getValue(),
      personality: row.getPlayerPersonality(),
      title: `VIP ${row.data.vipLevel}`,
      scoreIcon: 'ui/kit/icon/fruit.png',
    }));
    this.ui.boxNone.visible = RankProxy.re.isKnown(dyFarmActivity) && rows.length === 0;
  }
}
