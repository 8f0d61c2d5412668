import { TaskState } from '#protocol/net';

/** Columns that each table of guild tasks has. The members of a guild complete these tasks together. */
export interface GuildTaskRow {
  readonly refId: number;
  readonly name: string;
  readonly count: number;
}

/** Additions to `TaskState`: the player has no guild, or other members have claimed all rewards of the task. */
export const eGuildTaskStatus = { noGuild: -2, allTaken: -1 } as const;

/** Number of guild members who have claimed the reward of a task. */
export const claimCountOf = (
  counts: readonly { readonly taskRefId: number; readonly count: number }[],
  refId: number,
): number => counts.find(({ taskRefId }) => taskRefId === refId)?.count ?? 0;

interface Listed {
  getTaskState(): TaskState;
  getRef(): GuildTaskRow;
}

const rankOf = (state: TaskState): number => (state === TaskState.Achieved ? -1 : state);

/** Comparison function for sorting: tasks with a claimable reward first, tasks with a claimed reward last. */
export const compareGuildTasks = (a: Listed, b: Listed): number =>
  rankOf(a.getTaskState()) - rankOf(b.getTaskState()) || a.getRef().refId - b.getRef().refId;
