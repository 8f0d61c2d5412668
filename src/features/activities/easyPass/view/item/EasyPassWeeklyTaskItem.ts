import { EasyPassWeeklyTaskItemUI } from '#ui/easyPass/item/EasyPassWeeklyTaskItem';
import { type PassTask, showTask } from '../showTask';

/** Weekly task that gives pass experience. */
export class EasyPassWeeklyTaskItem extends EasyPassWeeklyTaskItemUI {
  set dataSource(task: PassTask) {
    showTask(this, task);
  }
}
