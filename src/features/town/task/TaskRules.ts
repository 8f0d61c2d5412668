import { TaskState } from '#protocol/net';

const { UnAccepted, Accepted, Achieved, Finished } = TaskState;

interface Task {
  readonly sort: number;
  readonly state: TaskState;
}

const ORDER: readonly TaskState[] = [Achieved, UnAccepted, Accepted, Finished];

/** Compares task states for sorting: claimable tasks come first, claimed ones last. */
export const compareTaskStates = (a: TaskState, b: TaskState): number => ORDER.indexOf(a) - ORDER.indexOf(b);
export const compareTasks = (a: Task, b: Task): number => compareTaskStates(a.state, b.state) || a.sort - b.sort;

/** Keeps all claimed tasks, and the first unclaimed task of each chain. Tasks in a chain have the same `sort`. */
export function visibleTasks<T extends Task>(tasks: readonly T[]): T[] {
  const due = new Set<number>();
  return tasks.filter(({ sort, state }) => {
    if (state === Finished) return true;
    if (due.has(sort)) return false;
    due.add(sort);
    return true;
  });
}

/** Filled share of a progress bar, from 0 to 1. `marks` are numbers of points, shown evenly spaced on the bar. */
export function filledShare(points: number, marks: readonly number[]): number {
  const passed = marks.filter((mark) => points >= mark).length;
  const from = marks[passed - 1] ?? 0;
  const to = marks[passed] ?? Number.POSITIVE_INFINITY;
  return (passed + (points - from) / (to - from)) / marks.length;
}
