import { RecordPage } from '#features/activities/activity/view/RecordPage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { FarmTaskDialogUI } from '#ui/farmActivity/FarmTaskDialog';
import { isOver } from '../calls';
import { FarmActivityProxy, type HarvestContest } from '../FarmActivityProxy';

/** What to do on the farm while its contest goes on, by kind. */
export class FarmTaskDialog extends view(FarmTaskDialogUI, eOpenRefId.farmActivity, RecordPage) {
  protected readonly records = FarmActivityProxy.re.records;
  private kind = 0;

  protected override begin({ goals }: HarvestContest): void {
    const names = new Map(goals.map(({ type, typeDesc }) => [type, typeDesc]));
    bindTabs(
      this.ui.tab,
      [...names].sort(([a], [b]) => a - b),
      {
        label: ([, name]) => name,
        select: ([kind]) => {
          this.kind = kind;
          this.updateUI();
        },
      },
    );
  }

  protected override show(contest: HarvestContest): void {
    const { activity, goals, task } = contest;
    const { re } = FarmActivityProxy;
    this.ui.list.array = task.claims(
      goals.filter(({ type }) => type === this.kind),
      isOver(contest),
      (refId) => re.sendFarmActivityTakeTaskReward(activity.activityId, refId),
    );
  }
}
