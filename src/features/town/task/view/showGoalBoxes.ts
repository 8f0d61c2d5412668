import type { ItemVO } from '#data/item/ItemVO';
import { sortRows } from '#data/ref/rows';
import type { TextLike } from '#engine/text/markup';
import type { ProgressBar } from '#engine/ui/ProgressBar';
import { filledShare } from '../TaskRules';
import { DailyTaskRewardItem } from './item/DailyTaskRewardItem';

/** Reward box for `need` points. State: `open` (too few points), `ready` (to be claimed) or `done` (claimed). */
export interface PointGoal {
  readonly need: number;
  readonly state: 'open' | 'ready' | 'done';
  readonly rewards: readonly ItemVO[];
  /** Text in the preview of the rewards. Explains how many points the player needs. */
  readonly condition: TextLike;
  take(): Promise<unknown>;
}

/** Distance in pixels from the top of a reward box to the top of the progress bar below. */
const BOX_OFFSET = 96;

/** Fills a progress bar and updates its reward boxes. By default, the boxes are evenly spaced on the bar. */
export function showGoalBoxes(
  bar: ProgressBar,
  points: number,
  goals: readonly PointGoal[],
  boxes: readonly DailyTaskRewardItem[] = boxesOn(bar, goals.length),
): void {
  const steps = sortRows(goals, 'need');
  bar.value = filledShare(
    points,
    steps.map(({ need }) => need),
  );
  for (const [index, box] of boxes.entries()) box.dataSource = steps[index];
}

function boxesOn(bar: ProgressBar, count: number): DailyTaskRewardItem[] {
  const boxes = bar.children.filter((child) => child instanceof DailyTaskRewardItem);
  while (boxes.length < count) boxes.push(bar.addChild(new DailyTaskRewardItem()));
  for (const [index, box] of boxes.entries()) {
    box.pos((bar.width * (index + 1)) / count - box.width / 2, -BOX_OFFSET);
  }
  return boxes;
}
