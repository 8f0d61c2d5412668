import { SystemDescRefMgr } from '#data/ref/tables/CommonRefs';
import { Markup } from '#engine/text/markup';
import { kfContestProxies } from '#features/contests/kfContest/kfContestProxies';
import { kfContestCards } from '#features/contests/kfContest/view/kfContestCards';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { EFnId } from '#framework/enums/EFnId';
import { eSystemType } from '#framework/enums/eSystemType';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { DyRankActivityView2UI } from '#ui/rankContest/DyRankActivityView2';
import { DyRankActivityProxy } from '../DyRankActivityProxy';
import { localContestCards } from './localContestCards';

/** Tab of `DyRankActivityNewView` that lists the contests that are running or paying rewards. */
export class DyRankActivityView2 extends view(DyRankActivityView2UI, EFnId.dyRankActivity) {
  protected override listens(): EventHandlers {
    const { RankInfo, DynamicRankActivityReward } = CmdCode;
    const { ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN, ACTIVITY_REMOVE, ACTIVITY_REWARDING } = DynamicActivityNames;
    return {
      ...onAny([RankInfo, DynamicRankActivityReward, ACTIVITY_KNOWN, ACTIVITY_REMOVE, ACTIVITY_REWARDING], this.show),
      // A new contest may have begun: load its data.
      [ACTIVITY_ADD_UPDATE]: ({ activityType }) => {
        if (activityType === CmdEnumActivityType.RankActivity) this.updateUI();
      },
    };
  }

  protected override onInitUI(): void {
    const { desc = '' } = SystemDescRefMgr.it.getSystemDescRefById(eSystemType.challengeRank) ?? {};
    this.ui.htmlDesc.html = Markup.ours(desc);
  }

  protected override updateUI(): void {
    this.show();
    // Request each ranking separately: `sendRankListInfo` doesn't return the player's own rank for the cards.
    for (const { rankType } of DyRankActivityProxy.re.getActivitySorted())
      if (rankType) void RankProxy.re.sendRankInfo(rankType);
    for (const contests of kfContestProxies())
      for (const activityId of contests.records.ids) {
        void contests.sendRankListInfo(activityId);
        void contests.sendRankActivityInfo(activityId);
      }
  }

  private show(): void {
    // Cross-server contests come first, but ended contests always last.
    this.ui.contests.list.array = [...kfContestCards(), ...localContestCards()].sort(
      (a, b) => Number(a.activity.isOver) - Number(b.activity.isOver),
    );
  }
}
