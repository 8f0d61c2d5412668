import { bindTaskTabs } from '#features/activities/activity/view/bindTaskTabs';
import { view } from '#framework/view/view';
import { NormalClothingTaskDialogUI } from '#ui/normalClothing/NormalClothingTaskDialog';
import { type NormalClothing, NormalClothingProxy } from '../NormalClothingProxy';
import { toNormalClothingTask } from '../NormalClothingRules';
import { NormalClothingDialog } from './NormalClothingDialog';

/** Tasks of an outfit event, with a tab for each type of task. */
export class NormalClothingTaskDialog extends view(NormalClothingTaskDialogUI, 0, NormalClothingDialog)<string> {
  protected show = (): void => {};

  protected override begin(record: NormalClothing): void {
    const { activity, quests, taskInfos: tasks } = record;
    const take = (id: number) => NormalClothingProxy.re.requestNormalClothingTakeTaskReward(activity.activityId, id);
    this.show = bindTaskTabs(this.ui, { record, tasks, take, quests: quests.map(toNormalClothingTask) });
  }
}
