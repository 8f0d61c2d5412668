import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { hear, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type SevenDayGiftInfo } from '#protocol/net';
import { activityRecords, type RecordOf } from '../activity/ActivityRecords';
import { ActivityTasks } from '../activity/ActivityTasks';
import { sevenDayActivityCtrl } from './badges';
import { dayNow } from './firstDays';
import { sevenDayActiveRewardRef, sevenDayGoalShopRef, sevenDayGoalTaskRef } from './tables';

/** The goals of a player's first seven days. */
export class SevenDayActivityDyProxy extends BaseProxy {
  static override readonly NAME: string = 'SevenDayActivityDyProxy';

  static get re(): SevenDayActivityDyProxy {
    return proxyOf(this);
  }

  readonly records = activityRecords({
    type: CmdEnumActivityType.SevenDayActivity,
    tables: { tasks: sevenDayGoalTaskRef, packs: sevenDayGoalShopRef, points: sevenDayActiveRewardRef },
    known: () => ({
      /** The server has told what she did. */
      isKnown: false,
      done: new ActivityTasks(),
      purchasedGift: [] as readonly SevenDayGiftInfo[],
      /** The rewards of her points that she took. */
      activeReward: [] as readonly number[],
      ignoreTips: false,
    }),
    ask: (activityId) => this.sendCmdSevenDayActivityInfoReqMsg(activityId),
    badges: () => sevenDayActivityCtrl.path,
  });

  override onRegister(): void {
    hear(CmdCode.SevenDayActivityTaskBc, this, ({ tasks }) => this.records.get()?.done.patch(tasks));
  }

  override clear(): void {
    this.records.clear();
  }

  /** Nothing once her first days have passed. */
  getSevenDayVO() {
    const record = this.records.get();
    if (!record) return undefined;
    const { activity, done } = record;
    return { getActivityId: () => activity.activityId, getDayNum: dayNow, getCmdCommonTaskInfo: done.get };
  }

  /** On some day so far something can be claimed. */
  get isReady(): boolean {
    const { done, tasks = [] } = this.records.get() ?? {};
    return done?.isReady(tasks.filter(({ days }) => days <= dayNow())) ?? false;
  }

  sendCmdSevenDayActivityInfoReqMsg = (activityId: string): Promise<void> =>
    this.records.send(CmdCode.SevenDayActivityInfo, { activityId }, (record, answer) => {
      const { activeReward, ignoreTips, purchasedGift, tasks } = answer;
      record.done.fill(tasks);
      Object.assign(record, { activeReward, ignoreTips, purchasedGift, isKnown: true });
    });

  sendCmdSevenDayActivityPurchaseGiftReqMsg = (activityId: string, refId: number) =>
    this.records.send(CmdCode.SevenDayActivityPurchaseGift, { activityId, refId }, (record, { purchasedGift }) => {
      record.purchasedGift = purchasedGift;
    });

  sendCmdSevenDayActivityVipTipsReqMsg = (activityId: string, ignoreTips: boolean) =>
    this.records.send(CmdCode.SevenDayActivityVipTips, { activityId, ignoreTips }, (record, answer) => {
      record.ignoreTips = answer.ignoreTips;
    });

  /** What it brings is told in a line: there are many. */
  sendCmdSevenDayActivityTaskRewardReqMsg = (activityId: string, refId: number) =>
    request(CmdCode.SevenDayActivityTaskReward, { activityId, refId }, ({ task }) =>
      this.records.get(activityId)?.done.patch([task]),
    );

  sendCmdSevenDayActivityActiveRewardReqMsg = (activityId: string, refId: number) =>
    this.records.send(CmdCode.SevenDayActivityActiveReward, { activityId, refId }, (record, { activeReward }) => {
      record.activeReward = activeReward;
    });
}

export type FirstDays = RecordOf<SevenDayActivityDyProxy['records']>;
