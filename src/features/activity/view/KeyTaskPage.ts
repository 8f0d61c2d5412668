import { ItemUtils } from '#data/item/ItemUtils';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import type { Claim } from '#kit/view/claim';
import { TaskState } from '#protocol/net';
import type { KeyTaskViewUI } from '#ui/activity/KeyTaskView';
import { DyActivityUtils } from '../DyActivityUtils';
import { canTakeDayTaskGift, getTaskState, type KeyGame } from '../keyGame';
import { DayStrip } from './DayStrip';
import { RecordPage } from './RecordPage';

const { UnAccepted, Accepted, Achieved, Finished } = TaskState;
/** What can be claimed comes first; one that nobody has to take up can be claimed, too. */
const ORDER = [Achieved, UnAccepted, Accepted, Finished];
const CLAIMS: Readonly<Record<TaskState, Claim['state']>> = {
  [UnAccepted]: 'ready',
  [Accepted]: 'open',
  [Achieved]: 'ready',
  [Finished]: 'done',
};

/** The tasks that bring keys for a game, day by day. */
export abstract class KeyTaskPage extends RecordPage<KeyTaskViewUI> {
  private days: DayStrip | undefined;

  protected abstract take(activityId: string, refId: number): Promise<unknown>;

  protected override begin(game: KeyGame): void {
    const { listDay } = this.ui;
    const { length: count } = DyActivityUtils.resetActivityDays(game.tasks, game.activity.activityType);
    const tasksOf = (day: number) => game.tasks.filter(({ days }) => days === day);
    listDay.visible = count > 1;
    this.days = new DayStrip(listDay, {
      count,
      today: () => DyActivityUtils.getTaskCurrDays(game.activity),
      isReady: (day) => canTakeDayTaskGift(game, day),
      isDone: (day) => tasksOf(day).every(({ refId }) => getTaskState(game, refId) === Finished),
      show: () => this.showTasks(game),
      refuse: (day) => gameHooks.showTips(StringUtil.format(Language.t2, day)),
    });
  }

  protected show(game: KeyGame): void {
    this.days?.refresh();
    this.showTasks(game);
  }

  private showTasks(game: KeyGame): void {
    const { taskInfo, tasks, activity } = game;
    const stateOf = ({ refId }: { readonly refId: number }): TaskState => getTaskState(game, refId);
    const rank = (task: { readonly refId: number }): number => ORDER.indexOf(stateOf(task));
    this.ui.listTask.array = tasks
      .filter(({ days }) => days === this.days?.day)
      .sort((a, b) => rank(a) - rank(b) || a.refId - b.refId)
      .map(
        (task): NamedClaim => ({
          label: task.desc,
          state: CLAIMS[stateOf(task)],
          now: longToNumber(taskInfo.get(task.refId)?.progress ?? 0),
          goal: Number(task.finishCondition.target),
          rewards: ItemUtils.design2itemList(task.reward),
          way: Number(task.targetLocation),
          take: () => this.take(activity.activityId, task.refId),
        }),
      );
  }
}
