import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { CountsById } from '#features/activities/activity/CountsById';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdMyRankDataInfo, CmdRankType } from '#protocol/net';
import { farmActivityGiftRef, farmActivityRankRewardRef, farmActivityTaskRef } from './tables';

/** Harvest contest: players are ranked by the number of plots that they harvest. */
export class FarmActivityProxy extends RecordsProxy {
  static override readonly NAME: string = 'FarmActivityProxy';
  declare static readonly re: FarmActivityProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.farmActivity,
    tables: { bands: farmActivityRankRewardRef, goals: farmActivityTaskRef, packs: farmActivityGiftRef },
    known: () => ({ task: new ActivityTasks(), gifts: new CountsById('refId', 'buyCountDaily'), rankReward: false }),
    ask: (activityId) => this.sendFarmActivityInfo(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.FarmActivityBuyGiftBc, (record, { gift, reward }) => {
      if (gift) record.gifts.patch(gift);
      AppFacade.it.tell(DynamicActivityNames.ACTIVITY_REWARD, reward);
    });
    this.records.hear(CmdCode.FarmActivityTaskBc, (record, { taskInfo }) => record.task.patch(taskInfo));
    this.records.hear(CmdCode.FarmActivityRankScoreChangeBc, (_, { score }) => {
      const { dyFarmActivity } = CmdRankType;
      const own = RankProxy.re.myRankVO(dyFarmActivity)?.data;
      RankProxy.re.updateMyRankVo(dyFarmActivity, new CmdMyRankDataInfo({ ...own, myScore: score }));
    });
  }

  sendFarmActivityInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.FarmActivityInfo, { activityId });

  sendFarmActivityTakeReward = (activityId: string) =>
    this.records.send(CmdCode.FarmActivityTakeReward, { activityId });

  sendFarmActivityTakeTaskReward = (activityId: string, refId: number) =>
    this.records.send(CmdCode.FarmActivityTakeTaskReward, { activityId, refId });

  sendFarmActivityBuyGift = (activityId: string, refId: number, count: number) =>
    this.records.send(CmdCode.FarmActivityBuyGift, { activityId, refId, count }, (record, { gift }) => {
      if (gift) record.gifts.patch(gift);
    });
}

export type HarvestContest = RecordOf<FarmActivityProxy['records']>;
