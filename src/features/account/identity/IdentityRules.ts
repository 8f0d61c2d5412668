import type { PlayerIdentityRefTask, PlayerLevelRef } from '#data/ref/tables/PlayerRefs';
import { longToNumber } from '#framework/util/longToNumber';
import { type CmdTaskInfoVO, TaskState } from '#protocol/net';

/** Number of levels above the player's that the level overview lists. */
const LEVELS_AHEAD = 5;

/** Task of a grade, as the player sees it: finished if the grade is below the player's, not accepted if it is above. */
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

/** Returns a limit at two levels, or zeros if one of the levels has no limit for partners. */
export function levelLimits(
  before: PlayerLevelRef | null,
  after: PlayerLevelRef | null,
  column: 'maxTalentLevel' | 'maxWorkerNum',
): readonly [before: number, after: number] {
  return before?.maxTalentLevel && after?.maxTalentLevel ? [before[column], after[column]] : [0, 0];
}

/** Levels for the overview, from a few above the player's down to the first. */
export function levelsToShow(rows: readonly PlayerLevelRef[], level: number): PlayerLevelRef[] {
  return rows.filter((row) => row.level <= level + LEVELS_AHEAD).reverse();
}

/** True if a task can be claimed, or if all are finished. Always false on the highest grade. */
export function hasGradeBadge(tasks: readonly Pick<CmdTaskInfoVO, 'state'>[], hasNextGrade: boolean): boolean {
  const isSome = (state: TaskState): boolean => tasks.some((task) => task.state === state);
  return hasNextGrade && (isSome(TaskState.Achieved) || tasks.every((task) => task.state === TaskState.Finished));
}
