import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { CountsById } from '#features/activities/activity/CountsById';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { normalizeDayTask } from '#features/activities/activity/RowRules';
import { goalState } from '#features/activities/activity/StepRules';
import { requiredPoints } from '#features/town/task/TaskProxy';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { sevenDayActivityCtrl } from './badges';
import { currentGoalDay, ownedGoalPoints } from './firstDays';
import { sevenDayActiveRewardRef, sevenDayGoalShopRef, sevenDayGoalTaskRef } from './tables';

/** Activity of a player's first seven days: tasks, gift packs, and rewards for points. */
export class SevenDayActivityDyProxy extends RecordsProxy {
  static override readonly NAME: string = 'SevenDayActivityDyProxy';
  declare static readonly re: SevenDayActivityDyProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.SevenDayActivity,
    tables: { goals: sevenDayGoalTaskRef, packs: sevenDayGoalShopRef, points: sevenDayActiveRewardRef },
    known: () => ({
      tasks: new ActivityTasks(),
      purchasedGift: new CountsById('refId', 'buyCount'),
      /** Ids of the point rewards that the player has claimed. */
      activeReward: [] as readonly number[],
      ignoreTips: false,
    }),
    ask: (activityId) => this.sendCmdSevenDayActivityInfoReqMsg(activityId),
    badges: () => sevenDayActivityCtrl.path,
  });

  override onRegister(): void {
    this.records.hear(CmdCode.SevenDayActivityTaskBc);
  }

  /**
   * State of the seven-day activity. Undefined if the activity isn't available to the player, for example because the
   * first days are over.
   */
  getSevenDayVO() {
    const record = this.records.get();
    if (!record) return undefined;
    const { activity, tasks } = record;
    return { getActivityId: () => activity.activityId, getDayNum: currentGoalDay, getCmdCommonTaskInfo: tasks.get };
  }

  /** Whether a reward can be claimed: for points, or for a task of today or an earlier day. */
  get isReady(): boolean {
    const record = this.records.get();
    if (!record) return false;
    const { activeReward, goals, points, tasks } = record;
    const steps = points.map((row) => ({ refId: row.refId, goal: requiredPoints(row) }));
    return (
      steps.some((step) => goalState(step, ownedGoalPoints(), activeReward) === 'ready') ||
      tasks.isReady(goals.filter(({ days }) => days <= currentGoalDay()).map(normalizeDayTask))
    );
  }

  sendCmdSevenDayActivityInfoReqMsg = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.SevenDayActivityInfo, { activityId });

  sendCmdSevenDayActivityPurchaseGiftReqMsg = (activityId: string, refId: number) =>
    this.records.send(CmdCode.SevenDayActivityPurchaseGift, { activityId, refId });

  sendCmdSevenDayActivityVipTipsReqMsg = (activityId: string, ignoreTips: boolean) =>
    this.records.send(CmdCode.SevenDayActivityVipTips, { activityId, ignoreTips });

  /**
   * Claims the reward of a task. Doesn't use `records.send`, which would open a reward dialog: players claim many tasks
   * in a row, so these rewards appear as tips instead.
   */
  sendCmdSevenDayActivityTaskRewardReqMsg = (activityId: string, refId: number) =>
    request(CmdCode.SevenDayActivityTaskReward, { activityId, refId }, ({ task }) =>
      this.records.get(activityId)?.tasks.patch(task),
    );

  sendCmdSevenDayActivityActiveRewardReqMsg = (activityId: string, refId: number) =>
    this.records.send(CmdCode.SevenDayActivityActiveReward, { activityId, refId });
}

/** The seven-day activity's tables, with the player's progress */
export type SevenDayRecord = RecordOf<SevenDayActivityDyProxy['records']>;
