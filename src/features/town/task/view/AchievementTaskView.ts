import { ItemUtils } from '#data/item/ItemUtils';
import { CmdTaskType, TaskState } from '#protocol/net';
import { AchievementTaskViewUI } from '#ui/task/AchievementTaskView';
import { requiredPoints, TaskProxy } from '../TaskProxy';
import { AchievementTaskRefMgr } from '../TaskRefs';
import { compareTasks } from '../TaskRules';
import { taskRewardBox } from './taskRewardBox';

const TYPE = CmdTaskType.achievementType;

/** Tab that lists the achievements and shows the next reward box, which opens with points from achievements. */
export class AchievementTaskView extends AchievementTaskViewUI {
  constructor() {
    super();
    // Hide the required points on the box: the progress bar already shows them.
    this.box.txtValue.visible = false;
  }

  update(): void {
    const boxes = TaskProxy.re.getPhaseRewardRefs(TYPE);
    const next = boxes.find((row) => !TaskProxy.re.isTakePhaseReward(TYPE, row.activeRewardRefId)) ?? boxes.at(-1);
    const points = TaskProxy.re.getAchievementPoint();
    const need = next ? requiredPoints(next) : 0;
    this.box.dataSource = next && taskRewardBox(TYPE, next);
    this.pbGuage.value = points / need;
    this.txtGuage.text = `${points}/${need}`;
    this.listItem.array = next ? ItemUtils.design2itemList(next.reward) : [];
    this.list.array = AchievementTaskRefMgr.it
      .getAllRefs()
      .flatMap((row) => {
        const info = TaskProxy.re.getTaskInfo(TYPE, row.id);
        return info && info.state !== TaskState.Finished ? { row, info, sort: row.sort, state: info.state } : [];
      })
      .sort(compareTasks);
    this.boxNone.visible = this.list.length === 0 && TaskProxy.re.getTaskInfoList(TYPE).length > 0;
  }
}
