import { TaskState } from '#protocol/net';

const ORDER = [TaskState.Achieved, TaskState.Accepted, TaskState.Finished];
/** A task of which the server said nothing is open. */
const rankOf = (state: TaskState): number => ORDER.indexOf(state || TaskState.Accepted);

/** How activities list their tasks: what can be claimed comes first, what was claimed last. */
export const byTaskState = (a: TaskState, b: TaskState): number => rankOf(a) - rankOf(b);
