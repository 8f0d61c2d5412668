import { TaskState } from '#protocol/net';

/** What every task that a guild shares says of itself. */
export interface GuildTaskRow {
  readonly refId: number;
  readonly name: string;
  readonly count: number;
}

/** How a task stands to somebody, where its state says nothing of that. */
export const eGuildTask = { noGuild: -2, allTaken: -1 } as const;

/** How often a reward was claimed in a guild. */
export const takenOf = (
  counts: readonly { readonly taskRefId: number; readonly count: number }[],
  refId: number,
): number => counts.find(({ taskRefId }) => taskRefId === refId)?.count ?? 0;

interface Listed {
  getTaskState(): TaskState;
  getRef(): GuildTaskRow;
}

const rankOf = (state: TaskState): number => (state === TaskState.Achieved ? -1 : state);

/** What can be claimed comes first, what was claimed last. */
export const byGuildTask = (a: Listed, b: Listed): number =>
  rankOf(a.getTaskState()) - rankOf(b.getTaskState()) || a.getRef().refId - b.getRef().refId;
