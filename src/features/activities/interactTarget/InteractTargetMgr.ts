import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { singleton } from '#framework/singleton';
import { type CmdTaskInfoVO, CmdTaskType, TaskState } from '#protocol/net';
import { interactTargetRef } from './tables';

/** Row of the design table with the goals for players from level 30 on. */
export type InteractTarget = RowOf<typeof interactTargetRef>;

export class InteractTargetMgr extends refs(interactTargetRef, { id: 'getRefById', all: 'getRefs' }) {
  static override get it(): InteractTargetMgr {
    return singleton(this);
  }

  get refArr(): InteractTarget[] {
    return this.getRefs();
  }

  infoOf = ({ id }: InteractTarget): CmdTaskInfoVO | undefined =>
    TaskProxy.re.getTaskInfo(CmdTaskType.interactTarget, id);

  /** Whether the player still has goals to reach or rewards to claim. Otherwise, the icon is hidden. */
  get isShowIcon(): boolean {
    return this.refArr.some((row) => (this.infoOf(row)?.state ?? TaskState.Finished) !== TaskState.Finished);
  }

  get hasReward(): boolean {
    return this.refArr.some((row) => this.infoOf(row)?.state === TaskState.Achieved);
  }

  /** Goals of the player's current stage; none after the last stage. Skips goals that the operators have deleted. */
  get current(): InteractTarget[] {
    const [next] = TaskProxy.re
      .getTaskInfoList(CmdTaskType.interactTarget)
      .filter(({ state }) => state !== TaskState.Finished)
      .flatMap(({ taskRefId }) => this.getRefById(taskRefId) ?? []);
    return this.refArr.filter(({ group }) => group === next?.group).sort((a, b) => a.sort - b.sort);
  }
}
