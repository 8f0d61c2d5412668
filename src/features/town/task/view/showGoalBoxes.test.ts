import { expect, it } from 'vitest';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { setUpViews } from '#tests/driver/setUpViews';
import type { DailyTaskRewardItem } from './item/DailyTaskRewardItem';
import { type PointGoal, showGoalBoxes } from './showGoalBoxes';

it('places reward boxes at the marks of a progress bar', async () => {
  await setUpViews();
  const bar = new ProgressBar();
  bar.size(600, 28);
  const goal = (need: number, state: PointGoal['state']): PointGoal => ({
    need,
    state,
    rewards: [],
    condition: '',
    take: async () => {},
  });
  showGoalBoxes(bar, 10, [goal(10, 'ready'), goal(50, 'open')]);
  const boxes = bar.children.slice(-2) as DailyTaskRewardItem[];
  expect([bar.value, boxes.map((box) => box.x + box.width / 2)]).toEqual([0.5, [300, 600]]);
  expect(boxes.map(({ imgCan, imgNot }) => [imgCan.visible, imgNot.visible])).toEqual([
    [true, false],
    [false, true],
  ]);
  showGoalBoxes(bar, 50, [goal(50, 'ready'), goal(10, 'done')]);
  expect([bar.value, bar.children.slice(-2), boxes[0]!.imgEmpty.visible]).toEqual([1, boxes, true]);
});
