import { activityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { Counts } from '#features/activities/activity/Counts';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { dayQuestOf } from '#features/activities/activity/RowRules';
import { stepState } from '#features/activities/activity/StepRules';
import { pointsFor } from '#features/town/task/TaskProxy';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { sevenDayActivityCtrl } from './badges';
import { dayNow, scoreNow } from './firstDays';
import { sevenDayActiveRewardRef, sevenDayGoalShopRef, sevenDayGoalTaskRef } from './tables';

/** The goals of a player's first seven days. */
export class SevenDayActivityDyProxy extends RecordsProxy {
  static override readonly NAME: string = 'SevenDayActivityDyProxy';
  declare static readonly re: SevenDayActivityDyProxy;

  readonly records = activityRecords({
    type: CmdEnumActivityType.SevenDayActivity,
    tables: { goals: sevenDayGoalTaskRef, packs: sevenDayGoalShopRef, points: sevenDayActiveRewardRef },
    known: () => ({
      tasks: new ActivityTasks(),
      purchasedGift: new Counts('refId', 'buyCount'),
      /** The rewards of her points that she took. */
      activeReward: [] as readonly number[],
      ignoreTips: false,
    }),
    ask: (activityId) => this.sendCmdSevenDayActivityInfoReqMsg(activityId),
    badges: () => sevenDayActivityCtrl.path,
  });

  override onRegister(): void {
    this.records.hear(CmdCode.SevenDayActivityTaskBc);
  }

  /** Nothing once her first days have passed. */
  getSevenDayVO() {
    const record = this.records.get();
    if (!record) return undefined;
    const { activity, tasks } = record;
    return { getActivityId: () => activity.activityId, getDayNum: dayNow, getCmdCommonTaskInfo: tasks.get };
  }

  /** Something can be claimed: for her points, or on some day so far. */
  get isReady(): boolean {
    const record = this.records.get();
    if (!record) return false;
    const { activeReward, goals, points, tasks } = record;
    const steps = points.map((row) => ({ refId: row.refId, goal: pointsFor(row) }));
    return (
      steps.some((step) => stepState(step, scoreNow(), activeReward) === 'ready') ||
      tasks.isReady(goals.filter(({ days }) => days <= dayNow()).map(dayQuestOf))
    );
  }

  sendCmdSevenDayActivityInfoReqMsg = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.SevenDayActivityInfo, { activityId });

  sendCmdSevenDayActivityPurchaseGiftReqMsg = (activityId: string, refId: number) =>
    this.records.send(CmdCode.SevenDayActivityPurchaseGift, { activityId, refId });

  sendCmdSevenDayActivityVipTipsReqMsg = (activityId: string, ignoreTips: boolean) =>
    this.records.send(CmdCode.SevenDayActivityVipTips, { activityId, ignoreTips });

  /** What it brings is told in a line: there are many. */
  sendCmdSevenDayActivityTaskRewardReqMsg = (activityId: string, refId: number) =>
    request(CmdCode.SevenDayActivityTaskReward, { activityId, refId }, ({ task }) =>
      this.records.get(activityId)?.tasks.patch(task),
    );

  sendCmdSevenDayActivityActiveRewardReqMsg = (activityId: string, refId: number) =>
    this.records.send(CmdCode.SevenDayActivityActiveReward, { activityId, refId });
}

export type FirstDays = RecordOf<SevenDayActivityDyProxy['records']>;
