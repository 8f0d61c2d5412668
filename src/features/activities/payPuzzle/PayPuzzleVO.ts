import type { RowOf } from '#data/ref/table';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { longToNumber } from '#framework/util/longToNumber';
import { type CmdPayPuzzleTabInfo, type CmdPayPuzzleTabTask, TaskState } from '#protocol/net';
import type { payPuzzleTabRef, payPuzzleTaskRef } from './tables';

export type PuzzleTab = RowOf<typeof payPuzzleTabRef>;
export type PuzzleTask = RowOf<typeof payPuzzleTaskRef>;

const ORDER = [TaskState.Achieved, TaskState.Accepted, undefined, TaskState.Finished];

/** Payment puzzle: its pictures, the tasks that unlock the pieces, and the player's progress. */
export class PayPuzzleVO {
  declare readonly activity: DynamicActivityVO;
  declare readonly tabs: readonly PuzzleTab[];
  declare readonly tasks: readonly PuzzleTask[];
  tabInfos: readonly CmdPayPuzzleTabInfo[] = [];

  getTaskRefs = (tab: number): PuzzleTask[] => this.tasks.filter((task) => task.tab === tab);

  getTabInfo = (tab: number, taskId: number): CmdPayPuzzleTabTask | undefined =>
    this.tabInfos.find((info) => info.tab === tab)?.tasks.find((task) => task.taskId === taskId);

  /** Whether the player has claimed the reward for completing a tab's picture. */
  getIsReward = (tab: number): boolean => this.tabInfos.find((info) => info.tab === tab)?.isBigReward ?? false;

  isDone = ({ refId, tab }: PuzzleTask): boolean =>
    (this.getTabInfo(tab, refId)?.state ?? TaskState.UnAccepted) >= TaskState.Achieved;

  doneIn = (tab: number): number => this.getTaskRefs(tab).filter(this.isDone).length;
  isComplete = (tab: number): boolean => this.getTaskRefs(tab).every(this.isDone);

  progressOf = ({ refId, tab }: PuzzleTask): number => longToNumber(this.getTabInfo(tab, refId)?.progress);

  /** Tasks of a tab: claimable rewards first, claimed ones last. */
  listed(tab: number): PuzzleTask[] {
    const place = (task: PuzzleTask): number => ORDER.indexOf(this.getTabInfo(tab, task.refId)?.state);
    return this.getTaskRefs(tab).sort((a, b) => place(a) - place(b));
  }
}
