import { EasyPassDailyTaskItemUI } from '#ui/easyPass/item/EasyPassDailyTaskItem';
import { type PassTask, showTask } from '../showTask';

/** A task that brings experience for the pass, anew every day. */
export class EasyPassDailyTaskItem extends EasyPassDailyTaskItemUI {
  set dataSource(task: PassTask) {
    showTask(this, task);
    this.imgSpecial.visible = task.row.special === 1;
  }
}
