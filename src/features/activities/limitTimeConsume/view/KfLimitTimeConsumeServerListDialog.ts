import { bindActivity, onActivityChange } from '#features/activities/activity/view/bindActivity';
import { serverName } from '#features/contests/rank/serverName';
import type { EventHandlers } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { KfLimitTimeConsumeServerListDialogUI } from '#ui/limitTimeConsume/KfLimitTimeConsumeServerListDialog';
import { KfLimitRankProxy } from '../KfLimitRankProxy';
import { createContestRankingRows } from './leaders';

/** Players of one server in a cross-server contest, with their ranks among the players of all servers */
export class KfLimitTimeConsumeServerListDialog extends view(KfLimitTimeConsumeServerListDialogUI)<
  readonly [activityId: string, serverId: number]
> {
  override maskAlpha = 0;

  protected override listens(): EventHandlers {
    return onActivityChange(this.updateUI);
  }

  protected override onInitUI(): void {
    const [activityId, serverId] = this.args;
    if (bindActivity(this, activityId)) this.ui.lbServer.text = serverName(serverId);
  }

  protected override updateUI(): void {
    const [activityId, serverId] = this.args;
    const contest = KfLimitRankProxy.re.records.get(activityId);
    this.ui.list.array = contest
      ? createContestRankingRows(contest, 0).rows.filter((row) => row.serverId === serverId)
      : [];
  }
}
