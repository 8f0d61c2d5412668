import { expect, it } from 'vitest';
import { TaskState } from '#protocol/net';
import { ActivityTasks } from './ActivityTasks';

it('lists claimable tasks first and claimed ones last, otherwise in table order', () => {
  const tasks = new ActivityTasks();
  tasks.fill([
    { taskRefId: 3, state: TaskState.Achieved, progress: 1 },
    { taskRefId: 1, state: TaskState.Finished, progress: 1 },
  ]);
  const row = { finishCondition: { target: 1 }, reward: '', targetLocation: 0 };
  const rows = [1, 9, 2, 3].map((refId) => ({ ...row, refId, desc: `${refId}` }));
  expect(tasks.claims(rows, false, async () => {}).map(({ label }) => label)).toEqual(['3', '9', '2', '1']);
});
