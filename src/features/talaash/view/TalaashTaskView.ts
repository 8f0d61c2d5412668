import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import type { Claim } from '#kit/view/claim';
import { CmdEnumActivityType, TaskState } from '#protocol/net';
import { TalaashTaskViewUI } from '#ui/talaash/TalaashTaskView';
import { DyActivityUtils } from '../../activity/DyActivityUtils';
import { DayStrip } from '../../activity/view/DayStrip';
import { RecordPage } from '../../activity/view/RecordPage';
import { canTakeDayTaskGift, getTaskState, type PetBoard, TalaashProxy } from '../TalaashProxy';

const { UnAccepted, Accepted, Achieved, Finished } = TaskState;
/** What can be claimed comes first; one that nobody has to take up can be claimed, too. */
const ORDER = [Achieved, UnAccepted, Accepted, Finished];
const CLAIMS: Readonly<Record<TaskState, Claim['state']>> = {
  [UnAccepted]: 'ready',
  [Accepted]: 'open',
  [Achieved]: 'ready',
  [Finished]: 'done',
};

/** The tasks that bring keys, day by day. */
export class TalaashTaskView extends view(TalaashTaskViewUI, eOpenRefId.Talaash, RecordPage) {
  protected readonly records = TalaashProxy.re.records;
  private days: DayStrip | undefined;

  protected override begin(board: PetBoard): void {
    const { listDay } = this.ui;
    const { length: count } = DyActivityUtils.resetActivityDays(board.tasks, CmdEnumActivityType.PetActivity);
    const tasksOf = (day: number) => board.tasks.filter(({ days }) => days === day);
    listDay.visible = count > 1;
    this.days = new DayStrip(listDay, {
      count,
      today: () => DyActivityUtils.getCurrDaysByType(CmdEnumActivityType.PetActivity),
      isReady: (day) => canTakeDayTaskGift(board, day),
      isDone: (day) => tasksOf(day).every(({ refId }) => getTaskState(board, refId) === Finished),
      show: () => this.showTasks(board),
      refuse: (day) => gameHooks.showTips(StringUtil.format(Language.t2, day)),
    });
  }

  protected show(board: PetBoard): void {
    this.days?.refresh();
    this.showTasks(board);
  }

  private showTasks(board: PetBoard): void {
    const { taskInfo, tasks, activity } = board;
    const stateOf = ({ refId }: { readonly refId: number }): TaskState => getTaskState(board, refId);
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
          take: () => TalaashProxy.re.sendTakeTaskReward(activity.activityId, task.refId),
        }),
      );
  }
}
