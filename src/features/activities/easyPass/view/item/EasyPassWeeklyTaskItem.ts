import { EasyPassWeeklyTaskItemUI } from '#ui/easyPass/item/EasyPassWeeklyTaskItem';
import { type PassTask, showPassTask } from '../showPassTask';

/** Weekly task that gives pass experience. */
export class EasyPassWeeklyTaskItem extends EasyPassWeeklyTaskItemUI {
  set dataSource(task: PassTask) {
    showPassTask(this, task);
  }
}
