import { TaskState } from '#protocol/net';
import { SevenHappyTaskViewUI } from '#ui/sevenHappy/sub/SevenHappyTaskView';
import type { SevenHappyVO } from '../../SevenHappyVO';

/** The tasks of a day that are of one kind. */
export class SevenHappyTaskView extends SevenHappyTaskViewUI {
  setData(day: number, record: SevenHappyVO, kind: number): void {
    const tasks = record.tasksOn(day, kind);
    const done = tasks.filter(({ data }) => data.state === TaskState.Finished).length;
    const share = tasks.length > 0 ? done / tasks.length : 0;
    this.list.array = tasks;
    this.imgProgress.value = share;
    this.lbProgress.text = `${Math.floor(share * 100)}%`;
  }
}
