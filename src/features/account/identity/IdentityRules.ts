import type { PlayerIdentityRefTask, PlayerLevelRef } from '#data/ref/tables/PlayerRefs';
import { longToNumber } from '#framework/util/longToNumber';
import { type CmdTaskInfoVO, TaskState } from '#protocol/net';

/** How far the level overview looks ahead. */
const LEVELS_AHEAD = 5;

/** A task of a grade as a player of another grade sees it: done below hers, not begun above. */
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

/** What two levels allow; nothing to compare when one of them has no cap for partners. */
export function compareLevels(
  before: PlayerLevelRef | null,
  after: PlayerLevelRef | null,
  column: 'maxTalentLevel' | 'maxWorkerNum',
): readonly [before: number, after: number] {
  return before?.maxTalentLevel && after?.maxTalentLevel ? [before[column], after[column]] : [0, 0];
}

/** From some levels above the player's down to the first. */
export function levelsToShow(rows: readonly PlayerLevelRef[], level: number): PlayerLevelRef[] {
  return rows.filter((row) => row.level <= level + LEVELS_AHEAD).reverse();
}

/** The grade calls for attention when a task can be claimed, or all are done and the next grade waits. */
export function gradeCalls(tasks: readonly Pick<CmdTaskInfoVO, 'state'>[], hasNextGrade: boolean): boolean {
  const isSome = (state: TaskState): boolean => tasks.some((task) => task.state === state);
  return hasNextGrade && (isSome(TaskState.Achieved) || tasks.every((task) => task.state === TaskState.Finished));
}
