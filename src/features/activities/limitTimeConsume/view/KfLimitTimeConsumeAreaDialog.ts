import { bindActivity, onActivityChange } from '#features/activities/activity/view/bindActivity';
import type { EventHandlers } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { KfLimitTimeConsumeAreaDialogUI } from '#ui/limitTimeConsume/KfLimitTimeConsumeAreaDialog';
import { KfLimitRankProxy } from '../KfLimitRankProxy';
import { createContestRankingRows } from './leaders';

const SERVERS = 1;

/** Ranking of the servers that take part in a cross-server contest */
export class KfLimitTimeConsumeAreaDialog extends view(KfLimitTimeConsumeAreaDialogUI)<string> {
  protected override listens(): EventHandlers {
    return onActivityChange(this.updateUI);
  }

  protected override onInitUI(): void {
    const { args: activityId } = this;
    const { btnAll } = this.ui;
    if (!bindActivity(this, activityId)) return;
    btnAll.clickHandler = () => pushView(btnAll, 'KfLimitTimeConsumeRankView', [activityId, 0, SERVERS]);
  }

  protected override updateUI(): void {
    const contest = KfLimitRankProxy.re.records.get(this.args);
    if (contest) this.ui.list.array = createContestRankingRows(contest, SERVERS).rows;
  }
}
