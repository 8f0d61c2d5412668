import { GetAwayRefMgr } from '#data/ref/tables/CommonRefs';
import { Language } from '#framework/Language';
import { CmdTaskType } from '#protocol/net';
import { DailyTaskViewUI } from '#ui/task/DailyTaskView';
import { OpenMgr } from '../../funcOpen/OpenMgr';
import { pointsFor, TaskProxy } from '../TaskProxy';
import { type DailyTaskRef, DailyTaskRefMgr } from '../TaskRefs';
import { fillBetweenMarks, inTaskOrder, stepsToShow } from '../TaskRules';

const TYPE = CmdTaskType.dailyType;

/** The day's tasks, and the boxes that their points open. */
export class DailyTaskView extends DailyTaskViewUI {
  update(): void {
    const boxes = TaskProxy.re.getPhaseRewardRefs(TYPE);
    const points = TaskProxy.re.getDailyPoint();
    for (const [index, box] of [this.r1, this.r2, this.r3, this.r4, this.r5].entries()) box.update(TYPE, boxes[index]);
    this.txtDailyValue.text = Language.p789;
    this.txtScore.text = points;
    this.pbDaily.value = fillBetweenMarks(points, boxes.map(pointsFor));
    const tasks = DailyTaskRefMgr.it.getAllRefs().flatMap((row) => {
      const info = TaskProxy.re.getTaskInfo(TYPE, row.id);
      return info && isPlaceOpen(row) ? { row, info, sort: row.sort, state: info.state } : [];
    });
    this.list.array = stepsToShow(tasks).sort(inTaskOrder);
  }
}

/** Nobody is asked to do what can't be done yet. */
function isPlaceOpen({ targetLocation }: DailyTaskRef): boolean {
  const way = GetAwayRefMgr.it.getGetAwayRefById(targetLocation);
  return !!way?.jumpClass && OpenMgr.checkOpenId(way.jumpClass);
}
