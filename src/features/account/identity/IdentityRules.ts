import type { PlayerIdentityRefTask, PlayerLevelRef } from '#data/ref/tables/PlayerRefs';
import { longToNumber } from '#framework/util/longToNumber';
import { type CmdTaskInfoVO, TaskState } from '#protocol/net';

/** Number of levels above the player's current level that the level overview lists. */
const LEVELS_AHEAD = 5;

/** Promotion task of a grade (social rank). Finished for past grades, `UnAccepted` for future grades. */
export class IdentityTaskVO {
  constructor(
    readonly ref: PlayerIdentityRefTask,
    private readonly grade: number,
    private readonly record?: Pick<CmdTaskInfoVO, 'state' | 'progress'>,
  ) {}

  get state(): TaskState {
    const distance = this.ref.identityRefId - this.grade;
    if (distance < 0) return TaskState.Finished;
    return distance === 0 && this.record ? this.record.state : TaskState.UnAccepted;
  }

  get progress(): number {
    const distance = this.ref.identityRefId - this.grade;
    if (distance < 0) return this.ref.count;
    return distance === 0 ? longToNumber(this.record?.progress) : 0;
  }
}

/** Returns the limit in `column` at two player levels, or [0, 0] if either level has no maximum partner level. */
export function levelLimits(
  before: PlayerLevelRef | null,
  after: PlayerLevelRef | null,
  column: 'maxTalentLevel' | 'maxWorkerNum',
): readonly [before: number, after: number] {
  return before?.maxTalentLevel && after?.maxTalentLevel ? [before[column], after[column]] : [0, 0];
}

/** Returns the levels of the level overview in descending order, beginning `LEVELS_AHEAD` levels above the player's. */
export function levelsToShow(rows: readonly PlayerLevelRef[], level: number): PlayerLevelRef[] {
  return rows.filter((row) => row.level <= level + LEVELS_AHEAD).reverse();
}

/** Whether the grade badge is lit: a task reward can be claimed, or all tasks for the promotion are finished. */
export function hasGradeBadge(tasks: readonly Pick<CmdTaskInfoVO, 'state'>[], hasNextGrade: boolean): boolean {
  const isSome = (state: TaskState): boolean => tasks.some((task) => task.state === state);
  return hasNextGrade && (isSome(TaskState.Achieved) || tasks.every((task) => task.state === TaskState.Finished));
}
