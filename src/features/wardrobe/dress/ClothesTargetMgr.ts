import { refs } from '#data/ref/refs';
import { sortRows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { singleton } from '#framework/singleton';
import { type CmdTaskInfoVO, CmdTaskType, TaskState } from '#protocol/net';
import { clothesTargetRef } from './tables';

/** Table row of a task whose reward is a piece of a suit that no shop sells. */
export type ClothesTarget = RowOf<typeof clothesTargetRef>;

/** Clothes targets: tasks whose rewards are the pieces of a suit that no shop sells. */
export class ClothesTargetMgr extends refs(clothesTargetRef, { id: 'getRefById', all: 'allRefs' }) {
  static override get it(): ClothesTargetMgr {
    return singleton(this);
  }

  get refArr(): ClothesTarget[] {
    return sortRows(this.allRefs(), 'id');
  }

  /** Whether the city shows the icon of the clothes targets: only until the player has claimed all rewards. */
  get isShowIcon(): boolean {
    return this.open.length > 0;
  }

  get hasReward(): boolean {
    return this.open.some(({ state }) => state === TaskState.Achieved);
  }

  /** Tasks whose reward the player hasn't claimed: first the tasks in progress, then the completed ones. */
  get open(): CmdTaskInfoVO[] {
    const place = ({ taskRefId }: CmdTaskInfoVO): number => this.getRefById(taskRefId)!.sort;
    return TaskProxy.re
      .getTaskInfoList(CmdTaskType.clothesTarget)
      .filter(({ taskRefId, state }) => state !== TaskState.Finished && this.getRefById(taskRefId))
      .sort((a, b) => a.state - b.state || place(a) - place(b));
  }
}
