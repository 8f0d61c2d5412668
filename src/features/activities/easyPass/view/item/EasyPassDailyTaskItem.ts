import { EasyPassDailyTaskItemUI } from '#ui/easyPass/item/EasyPassDailyTaskItem';
import { type PassTask, showTask } from '../showTask';

/** Daily task that gives pass experience. */
export class EasyPassDailyTaskItem extends EasyPassDailyTaskItemUI {
  set dataSource(task: PassTask) {
    showTask(this, task);
    this.imgSpecial.visible = task.row.special === 1;
  }
}
