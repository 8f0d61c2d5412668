import { expect, it } from 'vitest';
import { TaskState } from '#protocol/net';
import { compareTasks, filledShare, visibleTasks } from './TaskRules';

const { UnAccepted, Accepted, Achieved, Finished } = TaskState;

it.each([
  [0, 0],
  [10, 0.1],
  [20, 0.2],
  [50, 0.4],
  [80, 0.7],
  [200, 0.9],
  [300, 1],
  [999, 1],
])('calculates how much of a progress bar is filled: %i points fill %d', (points, share) => {
  expect(filledShare(points, [20, 50, 60, 100, 300])).toBeCloseTo(share);
});

it('shows claimed tasks and the current task of each chain, sorted by state', () => {
  const tasks = [
    { id: 1, sort: 2, state: Finished },
    { id: 2, sort: 2, state: Accepted },
    { id: 3, sort: 2, state: Achieved },
    { id: 4, sort: 1, state: Accepted },
    { id: 5, sort: 3, state: Achieved },
    { id: 6, sort: 4, state: UnAccepted },
  ];
  const shown = visibleTasks(tasks).sort(compareTasks);
  expect(shown.map(({ id }) => id)).toEqual([5, 6, 4, 2, 1]);
});
