import { EasyPassDailyTaskItemUI } from '#ui/easyPass/item/EasyPassDailyTaskItem';
import { type PassTask, showPassTask } from '../showPassTask';

/** Daily task that gives pass experience. */
export class EasyPassDailyTaskItem extends EasyPassDailyTaskItemUI {
  set dataSource(task: PassTask) {
    showPassTask(this, task);
    this.imgSpecial.visible = task.row.special === 1;
  }
}
