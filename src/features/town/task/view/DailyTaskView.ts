import { GetAwayRefMgr } from '#data/ref/tables/CommonRefs';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { Language } from '#framework/Language';
import { CmdTaskType } from '#protocol/net';
import { DailyTaskViewUI } from '#ui/task/DailyTaskView';
import { TaskProxy } from '../TaskProxy';
import { type DailyTaskRef, DailyTaskRefMgr } from '../TaskRefs';
import { compareTasks, visibleTasks } from '../TaskRules';
import { showGoalBoxes } from './showGoalBoxes';
import { taskRewardBox } from './taskRewardBox';

const TYPE = CmdTaskType.dailyType;

/** Tab that lists the daily tasks and shows the reward boxes, which open with points from daily tasks. */
export class DailyTaskView extends DailyTaskViewUI {
  update(): void {
    const points = TaskProxy.re.getDailyPoint();
    const goals = TaskProxy.re.getPhaseRewardRefs(TYPE).map((row) => taskRewardBox(TYPE, row));
    showGoalBoxes(this.pbDaily, points, goals, [this.r1, this.r2, this.r3, this.r4, this.r5]);
    this.txtDailyValue.text = Language.p789;
    this.txtScore.text = points;
    const tasks = DailyTaskRefMgr.it.getAllRefs().flatMap((row) => {
      const info = TaskProxy.re.getTaskInfo(TYPE, row.id);
      return info && canBeDone(row) ? { row, info, sort: row.sort, state: info.state } : [];
    });
    this.list.array = visibleTasks(tasks).sort(compareTasks);
  }
}

/** Whether two game features are unlocked: the one that the task needs, and the one that the task's button opens. */
function canBeDone({ targetLocation, fnId }: DailyTaskRef): boolean {
  const way = GetAwayRefMgr.it.getGetAwayRefById(targetLocation);
  return !!way?.jumpClass && [way.jumpClass, fnId].every(OpenMgr.checkOpenId);
}
