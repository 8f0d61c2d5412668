import { EasyPassWeeklyTaskItemUI } from '#ui/easyPass/item/EasyPassWeeklyTaskItem';
import { type PassTask, showTask } from '../showTask';

/** A task that brings experience for the pass, anew every week. */
export class EasyPassWeeklyTaskItem extends EasyPassWeeklyTaskItemUI {
  set dataSource(task: PassTask) {
    showTask(this, task);
  }
}
