import { ItemUtils } from '#data/item/ItemUtils';
import { compareTaskStates } from '#features/town/task/TaskRules';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import type { ClaimableReward } from '#kit/view/claim';
import { TaskState } from '#protocol/net';
import type { KeyTaskViewUI } from '#ui/activity/KeyTaskView';
import { DyActivityUtils } from '../DyActivityUtils';
import type { KeyTask } from '../KeyRules';
import { canTakeDayTaskGift, getTaskState, type KeyLottery } from '../keyGame';
import { ActivityRecordPage } from './ActivityRecordPage';
import { DayStrip } from './DayStrip';

const { UnAccepted, Accepted, Achieved, Finished } = TaskState;
/** State of the claim button for each task state. The button is also enabled for `UnAccepted` tasks. */
const KEY_CLAIM_STATES: Readonly<Record<TaskState, ClaimableReward['state']>> = {
  [UnAccepted]: 'ready',
  [Accepted]: 'open',
  [Achieved]: 'ready',
  [Finished]: 'done',
};

/** Base class of views that list the tasks with lottery keys as rewards, one day at a time. */
export abstract class KeyTaskPage extends ActivityRecordPage<KeyTaskViewUI> {
  private days: DayStrip | undefined;
  /** Tasks of the selected day. They keep their order while the player claims rewards. */
  private shownTasks: readonly KeyTask[] = [];

  protected abstract take(activityId: string, refId: number): Promise<unknown>;

  protected override begin(game: KeyLottery): void {
    const { listDay } = this.ui;
    const days = DyActivityUtils.resetActivityDays(game.tasks, game.activity.activityType);
    const tasksOf = (day: number) => game.tasks.filter(({ days }) => days === day);
    listDay.visible = days.length > 1;
    this.days = new DayStrip(listDay, {
      days,
      today: () => DyActivityUtils.getTaskCurrDays(game.activity),
      isReady: (day) => canTakeDayTaskGift(game, day),
      isDone: (day) => tasksOf(day).every(({ refId }) => getTaskState(game, refId) === Finished),
      show: (day) => this.showDay(game, day),
      refuse: (day) => gameHooks.showTips(StringUtil.format(Language.t2, day)),
    });
  }

  protected show(game: KeyLottery): void {
    this.days?.refresh();
    this.showTasks(game);
  }

  private showDay(game: KeyLottery, day: number): void {
    const stateOf = ({ refId }: KeyTask): TaskState => getTaskState(game, refId);
    this.shownTasks = game.tasks
      .filter(({ days }) => days === day)
      .sort((a, b) => compareTaskStates(stateOf(a), stateOf(b)) || a.refId - b.refId);
    this.showTasks(game);
    this.ui.listTask.scrollTo(0);
  }

  private showTasks(game: KeyLottery): void {
    const { taskInfo, activity } = game;
    this.ui.listTask.array = this.shownTasks.map(
      ({ refId, desc, finishCondition, reward, targetLocation }): NamedClaim => ({
        label: desc,
        state: KEY_CLAIM_STATES[getTaskState(game, refId)],
        now: longToNumber(taskInfo.get(refId)?.progress),
        goal: Number(finishCondition.target),
        rewards: ItemUtils.design2itemList(reward),
        way: Number(targetLocation),
        take: () => this.take(activity.activityId, refId),
      }),
    );
  }
}
