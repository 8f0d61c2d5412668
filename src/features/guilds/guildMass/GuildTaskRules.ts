import { TaskState } from '#protocol/net';

/** Columns that all tables of shared guild tasks have in common. */
export interface GuildTaskRow {
  readonly refId: number;
  readonly name: string;
  readonly count: number;
}

/**
 * States of a shared guild task in addition to `TaskState`: the player has no guild, or others have claimed all
 * rewards.
 */
export const eGuildTask = { noGuild: -2, allTaken: -1 } as const;

/** Number of times that a task's reward was claimed in the guild. */
export const claimCountOf = (
  counts: readonly { readonly taskRefId: number; readonly count: number }[],
  refId: number,
): number => counts.find(({ taskRefId }) => taskRefId === refId)?.count ?? 0;

interface Listed {
  getTaskState(): TaskState;
  getRef(): GuildTaskRow;
}

const rankOf = (state: TaskState): number => (state === TaskState.Achieved ? -1 : state);

/** Sorts claimable tasks first and claimed ones last. */
export const compareGuildTasks = (a: Listed, b: Listed): number =>
  rankOf(a.getTaskState()) - rankOf(b.getTaskState()) || a.getRef().refId - b.getRef().refId;
