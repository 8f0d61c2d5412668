import { type CmdTaskActiveRewardInfoVO, type CmdTaskInfoVO, CmdTaskType, TaskState } from '#protocol/net';

/** Tasks by type, as the server counts them, and which boxes of their points are taken. */
export class TaskList {
  private readonly tasks = new Map<CmdTaskType, CmdTaskInfoVO[]>();
  private readonly boxes = new Map<CmdTaskType, readonly number[]>();

  /** Always the same list of a type. */
  of(type: CmdTaskType): CmdTaskInfoVO[] {
    let list = this.tasks.get(type);
    if (!list) this.tasks.set(type, (list = []));
    return list;
  }

  /** Takes the place of those that are known, and follows them otherwise. */
  merge(records: readonly CmdTaskInfoVO[]): void {
    for (const record of records) {
      const list = this.of(record.type);
      const index = list.findIndex(({ taskRefId }) => taskRefId === record.taskRefId);
      if (index < 0) list.push(record);
      else list[index] = record;
    }
    // Of the main line only what is still to be done counts: the first one is the current task.
    const main = this.of(CmdTaskType.mainType);
    main.splice(0, main.length, ...main.filter(({ state }) => state !== TaskState.Finished));
  }

  /** Begins these types anew. */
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
