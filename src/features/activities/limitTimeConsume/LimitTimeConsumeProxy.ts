import { createActivityRecords } from '#features/activities/activity/ActivityRecords';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { request } from '#framework/net/request';
import { retryRequest } from '#framework/net/retryRequest';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { singleServerBadgePath } from './badges';
import type { ConsumeContestApi } from './ConsumeContest';
import { LimitTimeConsumeVO } from './LimitTimeConsumeVO';
import {
  limitRankActivityPointsRef,
  limitRankActivityRankRef,
  limitRankActivityShopRef,
  limitRankActivityTypeRef,
} from './tables';

/** State of the single-server contests. Up to four run at the same time, each with its own icon. */
export class LimitTimeConsumeProxy extends RecordsProxy {
  static override readonly NAME: string = 'LimitTimeConsumeProxy';
  declare static readonly re: LimitTimeConsumeProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.LimitRankActivity,
    tables: {
      types: limitRankActivityTypeRef,
      wares: limitRankActivityShopRef,
      exchanges: limitRankActivityPointsRef,
      bands: limitRankActivityRankRef,
    },
    known: () => new LimitTimeConsumeVO(),
    ask: async (activityId) => {
      await this.sendLimitRankActivityInfo(activityId);
      await this.sendLimitRankActivityRankInfo(activityId);
    },
    badges: (activityId) => singleServerBadgePath(this.getInfo(activityId)?.type.refId ?? 0),
  });

  getActivityIds = (): string[] => this.records.ids;
  getInfo = (activityId: string): LimitTimeConsumeVO | undefined => this.records.get(activityId);

  /** Activity id of the running contest of a type (1 to 4). If several are running, returns the last one. */
  getActivityId = (typeRefId: number): string | null =>
    this.records.all.findLast(({ type }) => type.refId === typeRefId)?.activityId ?? null;

  sendLimitRankActivityInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.LimitRankActivityInfo, { activityId });

  sendLimitRankActivityRankInfo = (activityId: string): Promise<unknown> =>
    this.records.send(CmdCode.LimitRankActivityRankInfo, { activityId });

  sendLimitRankActivityBuy = (activityId: string, shopRefId: number, count: number) =>
    this.records.send(CmdCode.LimitRankActivityBuy, { activityId, shopRefId, count });

  sendLimitRankActivityUse = async (activityId: string, shopRefId: number, count: number): Promise<void> => {
    await request(CmdCode.LimitRankActivityUse, { activityId, shopRefId, count });
    await this.sendLimitRankActivityRankInfo(activityId);
  };

  sendLimitRankActivityExchange = (activityId: string, refId: string, count: number) =>
    this.records.send(CmdCode.LimitRankActivityExchange, { activityId, refId, count });

  sendLimitRankActivityReward = async (activityId: string): Promise<void> => {
    await this.records.send(CmdCode.LimitRankActivityReward, { activityId });
    await retryRequest(() => this.sendLimitRankActivityRankInfo(activityId), 2);
  };

  readonly contests: ConsumeContestApi = {
    get: this.getInfo,
    ask: this.sendLimitRankActivityInfo,
    askRanks: this.sendLimitRankActivityRankInfo,
    buy: this.sendLimitRankActivityBuy,
    use: this.sendLimitRankActivityUse,
    exchange: this.sendLimitRankActivityExchange,
    claim: this.sendLimitRankActivityReward,
    until: 'awardEndTime',
    views: {
      rank: 'LimitTimeConsumeRankView',
      shop: 'LimitTimeConsumeShopDialog',
      exchange: 'LimitTimeConsumeExchangeDialog',
      reward: 'LimitTimeConsumeRankRewardDialog',
    },
  };
}
