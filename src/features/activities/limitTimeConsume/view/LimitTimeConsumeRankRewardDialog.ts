import { bindActivity, onActivityChange } from '#features/activities/activity/view/bindActivity';
import type { EventHandlers } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { ownRankLabel, parseRankPrize, showRankRewards } from '#kit/view/bindRankPage';
import { LimitTimeConsumeRankRewardDialogUI } from '#ui/limitTimeConsume/LimitTimeConsumeRankRewardDialog';
import type { ConsumeContestApi } from '../ConsumeContest';
import { LimitTimeConsumeProxy } from '../LimitTimeConsumeProxy';

/** Rewards of a contest by rank. */
export class LimitTimeConsumeRankRewardDialog extends view(LimitTimeConsumeRankRewardDialogUI)<string> {
  /** Index of the ranking whose rewards are shown. Cross-server contests have two rankings: players and servers. */
  protected board = 0;

  protected get contests(): ConsumeContestApi {
    return LimitTimeConsumeProxy.re.contests;
  }

  protected override listens(): EventHandlers {
    return onActivityChange(this.updateUI);
  }

  protected override onInitUI(): void {
    const activity = bindActivity(this, this.args);
    if (!activity) return;
    this.ui.timeLine.until(activity[this.contests.until]);
    void this.contests.askRanks(this.args);
  }

  protected override updateUI(): void {
    const { args: activityId, board: nth, contests } = this;
    const contest = contests.get(activityId);
    const board = contest?.boards[nth];
    if (!board) return;
    const { place } = board;
    const { lbRank, list } = this.ui;
    lbRank.text = ownRankLabel(place);
    showRankRewards(list, {
      bands: board.bands.map(parseRankPrize),
      own: place,
      state: board.isPaid ? 'done' : contest.canClaim(board) ? 'ready' : 'open',
      take: () => contests.claim(activityId, nth),
    });
  }
}
