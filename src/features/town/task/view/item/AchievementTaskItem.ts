import { MathUtil } from '#framework/util/MathUtil';
import { enoughColour } from '#kit/look';
import { CmdTaskType } from '#protocol/net';
import { AchievementTaskItemUI } from '#ui/task/item/AchievementTaskItem';
import type { AchievementTaskRef } from '../../TaskRefs';
import { showTaskRow, type TaskEntry } from './showTaskRow';

export class AchievementTaskItem extends AchievementTaskItemUI {
  set dataSource(task: TaskEntry<AchievementTaskRef>) {
    const { row, info } = task;
    showTaskRow(this, CmdTaskType.achievementType, task);
    this.txtGuage.text = `(${MathUtil.brief(info.progress)}/${MathUtil.brief(row.count)})`;
    this.txtGuage.color = enoughColour(info.progress, row.count);
  }
}
