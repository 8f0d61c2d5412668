import { CmdTaskType } from '#protocol/net';
import { DailyTaskItemUI } from '#ui/task/item/DailyTaskItem';
import type { DailyTaskRef } from '../../TaskRefs';
import { showTaskRow, type TaskEntry } from './showTaskRow';

export class DailyTaskItem extends DailyTaskItemUI {
  set dataSource(task: TaskEntry<DailyTaskRef>) {
    showTaskRow(this, CmdTaskType.dailyType, task);
  }
}
