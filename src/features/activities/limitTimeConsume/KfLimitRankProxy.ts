import { createActivityRecords } from '#features/activities/activity/ActivityRecords';
import { mergeMessage } from '#features/activities/activity/mergeMessage';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { KFChallengeRankListVO } from '#features/contests/kfContest/KFChallengeRankListVO';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import type { ConsumeContestApi } from './ConsumeContest';
import { KfLimitRankVO } from './KfLimitRankVO';
import { crossServerBadgePath } from './kfBadges';
import {
  kfLimitRankExchangeRef,
  kfLimitRankRewardRef,
  kfLimitRankServerRewardRef,
  kfLimitRankShopRef,
  kfLimitRankTypeRef,
} from './tables';

/** State of the cross-server contests. An activity contains one or more contest types, each with its own icon. */
export class KfLimitRankProxy extends RecordsProxy {
  static override readonly NAME: string = 'KfLimitRankProxy';
  declare static readonly re: KfLimitRankProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.kfLimitRankActivity,
    tables: {
      types: kfLimitRankTypeRef,
      wares: kfLimitRankShopRef,
      exchanges: kfLimitRankExchangeRef,
      rankList: kfLimitRankRewardRef,
      serverRankList: kfLimitRankServerRewardRef,
    },
    known: () => new KfLimitRankVO(),
    ask: (activityId) => this.checUpdateRed(activityId),
    badges: (activityId) => this.pathOf(activityId),
  });

  private pathOf = (activityId: string): string =>
    crossServerBadgePath(this.records.get(activityId)?.type.functionOpenId);

  /** Requests the data for an activity's badges: the player's progress and the rankings in each contest type. */
  async checUpdateRed(activityId: string): Promise<void> {
    for (const { refId } of this.records.get(activityId)?.types ?? []) {
      await this.sendKfLimitRankInfo(activityId, refId);
      await this.sendKfLimitScoreRank(activityId, refId);
    }
  }

  /** Finds the running activity that contains a contest type. */
  getActivityVO = (type: number): KfLimitRankVO | undefined =>
    this.records.all.find(({ types }) => types.some(({ refId }) => refId === type));

  sendKfLimitRankInfo = (activityId: string, type: number): Promise<unknown> =>
    this.records.fetch(CmdCode.KfLimitRankInfo, { activityId, type }, (contest, said) => {
      const { rankReward, serverRankReward } = said;
      mergeMessage(contest, said, true);
      contest.keep(type, { rankReward, serverRankReward });
    });

  sendKfLimitScoreRank = (activityId: string, type: number): Promise<unknown> =>
    this.records.fetch(CmdCode.KfLimitScoreRank, { activityId, type }, (contest, { rankInfo }) => {
      if (rankInfo) contest.keep(type, { rankInfo: new KFChallengeRankListVO(rankInfo) });
    });

  sendKfLimitRankBuy = (activityId: string, shopRefId: number, count: number) =>
    this.records.send(CmdCode.KfLimitRankBuy, { activityId, shopRefId, count });

  sendKfLimitRankUse = (activityId: string, refId: number, count: number) =>
    request(CmdCode.KfLimitRankUse, { activityId, refId, count }, ({ points }) =>
      this.records.keep(activityId, { points }),
    );

  sendKfLimitRankExchange = (activityId: string, refId: string, count: number) =>
    this.records.send(CmdCode.KfLimitRankExchange, { activityId, refId, count });

  sendKfLimitRankReward = (activityId: string, type: number, serverReward: boolean) =>
    this.records.send(CmdCode.KfLimitRankReward, { activityId, type, serverReward }, (contest) =>
      contest.keep(type, serverReward ? { serverRankReward: true } : { rankReward: true }),
    );

  private shownOf = (activityId: string): number => this.records.get(activityId)?.type.refId ?? 0;

  readonly contests: ConsumeContestApi = {
    get: (activityId) => this.records.get(activityId),
    ask: (activityId) => this.sendKfLimitRankInfo(activityId, this.shownOf(activityId)),
    askRanks: (activityId) => this.sendKfLimitScoreRank(activityId, this.shownOf(activityId)),
    buy: this.sendKfLimitRankBuy,
    use: this.sendKfLimitRankUse,
    exchange: this.sendKfLimitRankExchange,
    claim: (activityId, board) => this.sendKfLimitRankReward(activityId, this.shownOf(activityId), board === 1),
    until: 'closeTime',
    views: {
      rank: 'KfLimitTimeConsumeRankView',
      shop: 'KfLimitTimeConsumeShopDialog',
      exchange: 'KfLimitTimeConsumeExchangeDialog',
      reward: 'KfLimitTimeConsumeRankRewardDialog',
    },
  };
}
