import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { bindTaskTabs } from '#features/activities/activity/view/bindTaskTabs';
import { view } from '#framework/view/view';
import { VipClothingActivityTaskDialogUI } from '#ui/vipClothingActivity/VipClothingActivityTaskDialog';
import { VipClothingActivityProxy, type VipClothingRecord } from '../VipClothingActivityProxy';
import { toVipClothingTask } from '../VipClothingRules';

/** Tasks of an outfit event, with a tab for each type of task. */
export class VipClothingActivityTaskDialog extends view(VipClothingActivityTaskDialogUI, 0, ActivityRecordPage) {
  protected readonly records = VipClothingActivityProxy.re.records;
  protected show = (): void => {};

  protected override begin(record: VipClothingRecord): void {
    const { activity, quests, taskInfo: tasks } = record;
    const { re } = VipClothingActivityProxy;
    const take = (id: number) => re.sendVipClothingActivityTakeTaskReward(activity.activityId, id);
    this.show = bindTaskTabs(this.ui, { record, tasks, take, quests: quests.map(toVipClothingTask) });
  }
}
