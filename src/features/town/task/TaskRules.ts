import { TaskState } from '#protocol/net';

const { UnAccepted, Accepted, Achieved, Finished } = TaskState;

interface Task {
  readonly sort: number;
  readonly state: TaskState;
}

const ORDER: readonly TaskState[] = [Achieved, UnAccepted, Accepted, Finished];

/** What can be claimed comes first, and what was claimed last. */
export const byTaskState = (a: TaskState, b: TaskState): number => ORDER.indexOf(a) - ORDER.indexOf(b);
export const inTaskOrder = (a: Task, b: Task): number => byTaskState(a.state, b.state) || a.sort - b.sort;

/** Of a chain, which shares its `sort`, only the step that is due; and all that are finished. */
export function stepsToShow<T extends Task>(tasks: readonly T[]): T[] {
  const due = new Set<number>();
  return tasks.filter(({ sort, state }) => {
    if (state === Finished) return true;
    if (due.has(sort)) return false;
    due.add(sort);
    return true;
  });
}

/** How far a bar is filled whose marks stand at equal distances, however far apart their numbers are. */
export function fillBetweenMarks(points: number, marks: readonly number[]): number {
  const passed = marks.filter((mark) => points >= mark).length;
  const from = marks[passed - 1] ?? 0;
  const to = marks[passed] ?? Number.POSITIVE_INFINITY;
  return (passed + (points - from) / (to - from)) / marks.length;
}
