import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import {
  CmdEnumActivityType,
  type CmdLimitRankActivityExchangeInfo,
  type CmdLimitRankActivityShopInfo,
} from '#protocol/net';
import { ActivityRecords } from '../activity/ActivityRecords';
import { badgeOf } from './badges';
import { LimitTimeConsumeVO } from './LimitTimeConsumeVO';

/** Contests of who uses most of what their shops sell. Up to four run at once, each under a function of its own. */
export class LimitTimeConsumeProxy extends BaseProxy {
  static override readonly NAME: string = 'LimitTimeConsumeProxy';

  static get re(): LimitTimeConsumeProxy {
    return proxyOf(this);
  }

  private readonly records: ActivityRecords<LimitTimeConsumeVO> = new ActivityRecords({
    type: CmdEnumActivityType.LimitRankActivity,
    make: (activity, before) => new LimitTimeConsumeVO(activity, before?.known),
    ask: async (activityId) => {
      await this.sendLimitRankActivityInfo(activityId);
      await this.sendLimitRankActivityRankInfo(activityId);
    },
    badges: (activityId) => badgeOf(this.getInfo(activityId)?.type.refId ?? 0),
  });

  override clear(): void {
    this.records.clear();
  }

  getActivityIds = (): string[] => this.records.ids;
  getInfo = (activityId: string): LimitTimeConsumeVO | undefined => this.records.get(activityId);

  /** The last one that belongs to a function, 1 to 4. */
  getActivityId = (typeRefId: number): string | null =>
    this.records.all.findLast(({ type }) => type.refId === typeRefId)?.activityId ?? null;

  sendLimitRankActivityInfo = (activityId: string) =>
    request(CmdCode.LimitRankActivityInfo, { activityId }, ({ shopInfo, exchangeInfo }) => {
      for (const info of shopInfo) this.keepBought(activityId, info);
      for (const info of exchangeInfo) this.keepExchanged(activityId, info);
    });

  sendLimitRankActivityRankInfo = (activityId: string) =>
    request(CmdCode.LimitRankActivityRankInfo, { activityId }, ({ rank, myRank }) => {
      const contest = this.getInfo(activityId);
      if (contest) Object.assign(contest.known, { rank, myRank });
    });

  sendLimitRankActivityBuy = (activityId: string, shopRefId: number, count: number) =>
    request(CmdCode.LimitRankActivityBuy, { activityId, shopRefId, count }, ({ shopInfo }) =>
      this.keepBought(activityId, shopInfo),
    );

  async sendLimitRankActivityUse(activityId: string, shopRefId: number, count: number): Promise<void> {
    await request(CmdCode.LimitRankActivityUse, { activityId, shopRefId, count });
    await this.sendLimitRankActivityRankInfo(activityId);
  }

  sendLimitRankActivityExchange = (activityId: string, refId: string, count: number) =>
    request(CmdCode.LimitRankActivityExchange, { activityId, refId, count }, ({ exchangeInfo }) =>
      this.keepExchanged(activityId, exchangeInfo),
    );

  async sendLimitRankActivityReward(activityId: string): Promise<void> {
    await request(CmdCode.LimitRankActivityReward, { activityId });
    await this.sendLimitRankActivityRankInfo(activityId);
  }

  private keepBought(activityId: string, info: CmdLimitRankActivityShopInfo | null): void {
    if (info) this.getInfo(activityId)?.known.bought.set(info.shopRefId, info.buyCount);
  }

  private keepExchanged(activityId: string, info: CmdLimitRankActivityExchangeInfo | null): void {
    if (info) this.getInfo(activityId)?.known.exchanged.set(info.refId, info.exchangeCount);
  }
}
