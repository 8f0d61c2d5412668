import { describe, expect, it } from 'vitest';
import { fullRow } from '#data/ref/table';
import { playerIdentityRefTask, playerLevelRef } from '#data/ref/tables/tables';
import { TaskState } from '#protocol/net';
import { hasGradeBadge, IdentityTaskVO, levelLimits, levelsToShow } from './IdentityRules';

const { UnAccepted, Accepted, Achieved, Finished } = TaskState;

describe('grades', () => {
  it.each([
    [1, Finished, 40],
    [2, Accepted, 7],
    [3, UnAccepted, 0],
  ])('returns state and progress of a grade %i task for a player of grade 2', (identityRefId, state, progress) => {
    const row = fullRow(playerIdentityRefTask, { identityRefId, count: 40 });
    const task = new IdentityTaskVO(row, 2, { state: Accepted, progress: 7 });
    expect([task.state, task.progress]).toEqual([state, progress]);
  });

  it('treats a promotion task without a server record as not accepted', () => {
    const task = new IdentityTaskVO(fullRow(playerIdentityRefTask, { identityRefId: 2, count: 40 }), 2);
    expect([task.state, task.progress]).toEqual([UnAccepted, 0]);
  });

  it.each([
    ['lit if a task reward can be claimed', [Accepted, Achieved], true, true],
    ['lit if all tasks are finished', [Finished, Finished], true, true],
    ['lit if the grade has no tasks', [], true, true],
    ['off while a task is unfinished', [Finished, Accepted], true, false],
    ['off on the highest grade', [Achieved], false, false],
  ])('updates the badge for promotions: %s', (_, states, hasNext, lit) => {
    expect(
      hasGradeBadge(
        states.map((state) => ({ state })),
        hasNext,
      ),
    ).toBe(lit);
  });
});

describe('levels', () => {
  const rows = [1, 2, 3, 4, 5, 6, 7, 8].map((level) =>
    fullRow(playerLevelRef, { level, maxTalentLevel: level === 8 ? 0 : 10 * level, maxWorkerNum: 5 * level }),
  );

  it("lists levels in descending order, beginning five above the player's level", () => {
    expect(levelsToShow(rows, 1).map(({ level }) => level)).toEqual([6, 5, 4, 3, 2, 1]);
  });

  it('returns the maximum number of workers before and after a level-up', () => {
    expect(levelLimits(rows[0]!, rows[1]!, 'maxWorkerNum')).toEqual([5, 10]);
    expect(levelLimits(rows[6]!, rows[7]!, 'maxWorkerNum')).toEqual([0, 0]);
  });
});
