import { CommonName, CommonProxy } from '#data/player/CommonProxy';
import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { hear, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdStochasticRechargeInfo } from '#protocol/net';
import { ActivityRecords } from '../activity/ActivityRecords';
import { activityTable } from '../activity/activityTable';
import { giftOn, type RandomGift } from './RandomGiftRules';
import { stochasticRechargeGiftRef } from './tables';

interface Gifts {
  readonly rows: readonly RandomGift[];
  /** Counted from 1; 0 until the server said which. */
  day: number;
  info: CmdStochasticRechargeInfo | null;
}

/** An activity that gives something for the first purchase of each day. */
export class StochasticRechargeProxy extends BaseProxy {
  static override readonly NAME: string = 'StochasticRechargeProxy';

  static get re(): StochasticRechargeProxy {
    return proxyOf(this);
  }

  /** With every new day the records are made anew: what was known of yesterday is forgotten. */
  private readonly records: ActivityRecords<Gifts> = new ActivityRecords({
    type: CmdEnumActivityType.StochasticRechargeActivity,
    make: (activity, before) => ({
      ...{ day: 0, info: null, ...before },
      rows: activityTable(activity, stochasticRechargeGiftRef),
    }),
    ask: (activityId) => this.sendStochasticRechargeInfo(activityId),
  });

  override onRegister(): void {
    hear(CmdCode.StochasticRechargeBc, this, ({ rechargeInfos: [info = null] }) => {
      const gifts = this.records.get();
      if (gifts) gifts.info = info;
    });
  }

  override clear(): void {
    this.records.clear();
  }

  get isRunning(): boolean {
    return this.records.ids.length > 0;
  }

  get activityOpenDay(): number {
    return this.records.get()?.day ?? 0;
  }

  /** Today's. */
  getRef(): RandomGift | undefined {
    return giftOn(this.records.get()?.rows ?? [], this.activityOpenDay);
  }

  isRecharge = (): boolean => (this.records.get()?.info?.count ?? 0) > 0;
  isReceive = (refId: number): boolean => this.records.get()?.info?.rewardIds.includes(refId) ?? false;
  isCanReward = (refId: number): boolean => this.isRecharge() && !this.isReceive(refId);

  /** She didn't look at it today. */
  get isNews(): boolean {
    return this.isRunning && CommonProxy.re.getIsDayFirst(CommonName.StochasticRecharge);
  }

  markSeen = (): void => CommonProxy.re.markDay(CommonName.StochasticRecharge);

  sendStochasticRechargeInfo = (activityId: string) =>
    request(CmdCode.StochasticRechargeInfo, { activityId }, ({ rechargeInfo, days }) => {
      const gifts = this.records.get(activityId);
      if (gifts) Object.assign(gifts, { info: rechargeInfo, day: days });
    });

  sendStochasticRechargeReward = (activityId: string, refId: number) =>
    request(CmdCode.StochasticRechargeReward, { activityId, refId }, () => {
      this.records.get(activityId)?.info?.rewardIds.push(refId);
    });
}
