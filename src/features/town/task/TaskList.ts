import { type CmdTaskActiveRewardInfoVO, type CmdTaskInfoVO, CmdTaskType, TaskState } from '#protocol/net';

/** Stores the tasks that the server has sent, by type, and which reward boxes the player has opened. */
export class TaskList {
  private readonly tasks = new Map<CmdTaskType, CmdTaskInfoVO[]>();
  private readonly boxes = new Map<CmdTaskType, readonly number[]>();

  /** Tasks of this type. Later updates change the returned array, so callers can keep it. */
  of(type: CmdTaskType): CmdTaskInfoVO[] {
    let list = this.tasks.get(type);
    if (!list) this.tasks.set(type, (list = []));
    return list;
  }

  /** Replaces known tasks and appends new ones. */
  merge(records: readonly CmdTaskInfoVO[]): void {
    for (const record of records) {
      const list = this.of(record.type);
      const index = list.findIndex(({ taskRefId }) => taskRefId === record.taskRefId);
      if (index < 0) list.push(record);
      else list[index] = record;
    }
    // Remove claimed main tasks, so that the first one is the current task.
    const main = this.of(CmdTaskType.mainType);
    main.splice(0, main.length, ...main.filter(({ state }) => state !== TaskState.Finished));
  }

  /** Replaces all tasks of the given types. */
  replace(types: readonly CmdTaskType[], records: readonly CmdTaskInfoVO[]): void {
    for (const type of types) this.of(type).length = 0;
    this.merge(records);
  }

  finish(type: CmdTaskType, ids: readonly number[]): void {
    for (const id of ids) {
      const record = this.of(type).find(({ taskRefId }) => taskRefId === id);
      if (record) record.state = TaskState.Finished;
    }
  }

  takeBoxes(info: CmdTaskActiveRewardInfoVO | null | undefined): void {
    if (info) this.boxes.set(info.type, info.activeRewardRefId);
  }

  isBoxTaken(type: CmdTaskType, id: number): boolean {
    return this.boxes.get(type)?.includes(id) ?? false;
  }
}
