import { RPMgr } from '#data/redpoint/RPMgr';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { KfLimitTimeConsumeRankRewardDialogUI } from '#ui/limitTimeConsume/KfLimitTimeConsumeRankRewardDialog';
import type { ConsumeContestApi } from '../ConsumeContest';
import { KfLimitRankProxy } from '../KfLimitRankProxy';
import { LimitTimeConsumeRankRewardDialog } from './LimitTimeConsumeRankRewardDialog';
import { contestBoardLabel } from './leaders';

/** Rewards of a cross-server contest, with one tab for the player's rank and one for the server's rank. */
export class KfLimitTimeConsumeRankRewardDialog extends view(
  KfLimitTimeConsumeRankRewardDialogUI,
  0,
  LimitTimeConsumeRankRewardDialog,
)<string> {
  protected override get contests(): ConsumeContestApi {
    return KfLimitRankProxy.re.contests;
  }

  protected override onInitUI(): void {
    super.onInitUI();
    bindTabs(this.ui.tab, this.contests.get(this.args)?.boards ?? [], {
      label: contestBoardLabel,
      select: (_, index) => {
        this.board = index;
        this.updateUI();
      },
    });
  }

  protected override updateUI(): void {
    super.updateUI();
    const contest = this.contests.get(this.args);
    for (const [index, board] of (contest?.boards ?? []).entries())
      RPMgr.setIcon(contest!.canClaim(board), this.ui.tab.items[index]!);
  }
}
