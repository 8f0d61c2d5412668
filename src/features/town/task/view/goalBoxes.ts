import type { ItemVO } from '#data/item/ItemVO';
import { sortRows } from '#data/ref/rows';
import type { TextLike } from '#engine/text/markup';
import type { ProgressBar } from '#engine/ui/ProgressBar';
import { fillBetweenMarks } from '../TaskRules';
import { DailyTaskRewardItem } from './item/DailyTaskRewardItem';

/** A box that opens at so many points. */
export interface Goal {
  readonly need: number;
  readonly state: 'open' | 'ready' | 'done';
  readonly rewards: readonly ItemVO[];
  /** Told with the rewards while it is closed. */
  readonly condition: TextLike;
  take(): Promise<unknown>;
}

/** How far a box reaches above the bar that it stands on. */
const ABOVE = 96;

/** Fills a bar, and the boxes that stand on it at equal distances. Where the scene has none, they are made. */
export function goalBoxes(
  bar: ProgressBar,
  points: number,
  goals: readonly Goal[],
  boxes: readonly DailyTaskRewardItem[] = boxesOn(bar, goals.length),
): void {
  const steps = sortRows(goals, 'need');
  bar.value = fillBetweenMarks(
    points,
    steps.map(({ need }) => need),
  );
  for (const [index, box] of boxes.entries()) box.dataSource = steps[index];
}

function boxesOn(bar: ProgressBar, count: number): DailyTaskRewardItem[] {
  const boxes = bar.children.filter((child) => child instanceof DailyTaskRewardItem);
  while (boxes.length < count) boxes.push(bar.addChild(new DailyTaskRewardItem()));
  for (const [index, box] of boxes.entries()) {
    box.pos((bar.width * (index + 1)) / count - box.width / 2, -ABOVE);
  }
  return boxes;
}
