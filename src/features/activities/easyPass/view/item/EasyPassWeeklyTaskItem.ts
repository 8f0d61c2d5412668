import { EasyPassWeeklyTaskItemUI } from '#ui/easyPass/item/EasyPassWeeklyTaskItem';
import { type PassTask, showTask } from '../showTask';

/** A task that brings experience for the pass, anew every week. */
export class EasyPassWeeklyTaskItem extends EasyPassWeeklyTaskItemUI {
  override $varName = 'EasyPassWeeklyTaskItem';

  set dataSource(task: PassTask | undefined) {
    if (!task) return;
    showTask(this, task);
  }
}
