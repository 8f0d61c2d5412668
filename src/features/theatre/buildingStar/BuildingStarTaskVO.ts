import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { type CmdBuildingStarTaskInfo, TaskState } from '#protocol/net';
import { BuildingStarTaskRefMgr, type TroupeTask } from './BuildingStarRefs';

const isDone = (task: CmdBuildingStarTaskInfo | undefined): boolean =>
  task?.state === TaskState.Achieved || task?.state === TaskState.Finished;

/** Sort order of the tasks: claimable tasks first, claimed tasks last, all others in between. */
const ORDER: Partial<Record<TaskState, number>> = { [TaskState.Achieved]: 0, [TaskState.Finished]: 2 };

/** Client state of the tasks that belong to the theatre troupe's plays. */
export class BuildingStarTaskVO {
  private readonly tasks = new KeyedList<CmdBuildingStarTaskInfo>(({ refId }) => refId);
  /** Tasks by play id, in the order last shown. Tasks in the same state keep this order in the next sort. */
  private readonly shown = new Map<number, readonly TroupeTask[]>();

  setCmdBuildingStarTasks(tasks: readonly CmdBuildingStarTaskInfo[]): void {
    this.tasks.patch(tasks);
  }

  setCmdBuildingStarTask(task: CmdBuildingStarTaskInfo | null): void {
    if (task) this.tasks.patch([task]);
  }

  getCmdBuildingStarTask(refId: number): CmdBuildingStarTaskInfo | undefined {
    return this.tasks.get(refId);
  }

  getgetCmdBuildingStarTaskProgress(refId: number): number {
    return longToNumber(this.tasks.get(refId)?.progress);
  }

  getBuildingStarTaskVOs(): CmdBuildingStarTaskInfo[] {
    return this.tasks.all;
  }

  getTaskCompleteNum(playId: number): number {
    const all = BuildingStarTaskRefMgr.it.getPlayIdBuildingStarTaskRefDict(playId);
    return all.filter(({ refId }) => isDone(this.tasks.get(refId))).length;
  }

  getTaskRefs(playId: number): readonly TroupeTask[] {
    const before = this.shown.get(playId) ?? BuildingStarTaskRefMgr.it.getPlayIdBuildingStarTaskRefDict(playId);
    const place = ({ refId }: TroupeTask): number => ORDER[this.tasks.get(refId)?.state ?? TaskState.UnAccepted] ?? 1;
    const now = [...before].sort((a, b) => place(a) - place(b));
    this.shown.set(playId, now);
    return now;
  }
}
