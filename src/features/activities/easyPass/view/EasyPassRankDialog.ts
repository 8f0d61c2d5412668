import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { createOwnEntry, rankEntryOf } from '#features/contests/rank/view/ranked';
import { showRanks } from '#features/contests/rank/view/showRanks';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdRankType } from '#protocol/net';
import { RankLiteDialogUI } from '#ui/rank/RankLiteDialog';
import { EasyPassProxy } from '../EasyPassProxy';

/** Ranking of players by their pass experience. */
export class EasyPassRankDialog extends view(RankLiteDialogUI) {
  static override readonly NAME: string = 'EasyPassRankDialog';

  protected override listens(): EventHandlers {
    return { [CmdCode.DynamicEasyPassRankListInfo]: this.show };
  }

  protected override onInitUI(): void {
    if (!bindActivity(this, CmdEnumActivityType.EasyPassActivity)) return;
    this.ui.listRank.scrollBar.on('reachend', this, () => void EasyPassProxy.re.sendDynamicEasyPassRankListInfo(false));
    void EasyPassProxy.re.sendDynamicEasyPassRankListInfo(true);
  }

  private show(): void {
    const { re } = EasyPassProxy;
    const mine = re.getMyRank();
    showRanks(this.ui, {
      title: Language.p363,
      type: Language.p364,
      rows: re
        .getRankInfo()
        .map((row, index) => rankEntryOf(new CommonRankVO(row, CmdRankType.easyPassRank, index + 1))),
      own: createOwnEntry(mine?.myRank ?? 0, MathUtil.brief(mine?.myScore ?? 0)),
    });
  }
}
