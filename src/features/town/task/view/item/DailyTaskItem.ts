import { CmdTaskType } from '#protocol/net';
import { DailyTaskItemUI } from '#ui/task/item/DailyTaskItem';
import type { DailyTaskRef } from '../../TaskRefs';
import { showTask, type TaskEntry } from './showTask';

export class DailyTaskItem extends DailyTaskItemUI {
  set dataSource(task: TaskEntry<DailyTaskRef>) {
    showTask(this, CmdTaskType.dailyType, task);
  }
}
