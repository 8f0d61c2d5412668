import { BaseProxy, proxyOf } from '#framework/facade/BaseProxy';
import { hear, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import {
  CmdEnumActivityType,
  type CmdLimitBuyGiftActivityDayRewardInfo,
  type CmdLimitBuyGiftActivityInfo,
} from '#protocol/net';
import { ActivityRecords } from '../activity/ActivityRecords';
import { dyLimitBuyGiftCtrl } from './badges';
import { DyLimitBuyGiftVO } from './DyLimitBuyGiftVO';

interface OneGift {
  readonly giftInfo: CmdLimitBuyGiftActivityInfo | null;
  readonly dayInfo: CmdLimitBuyGiftActivityDayRewardInfo | null;
}

/** Activities that sell packs so and so often. Some bring their reward day by day. */
export class DyLimitBuyGiftProxy extends BaseProxy {
  static override readonly NAME: string = 'DyLimitBuyGiftProxy';

  static get re(): DyLimitBuyGiftProxy {
    return proxyOf(this);
  }

  /** With every new day, all are asked for anew. */
  readonly activityMap: ActivityRecords<DyLimitBuyGiftVO> = new ActivityRecords({
    type: CmdEnumActivityType.LimitBuyGiftActivity,
    make: (activity, before) => before?.renewed(activity) ?? new DyLimitBuyGiftVO(activity),
    ask: (activityId) => this.requestLimitBuyGiftActivityInfo(activityId),
    badges: (activityId) => dyLimitBuyGiftCtrl.path(activityId),
  });

  override onRegister(): void {
    hear(CmdCode.LimitBuyGiftActivityBuyBc, this, (news) => this.merge(news.activityId, news));
  }

  override clear(): void {
    this.activityMap.clear();
  }

  getDyLimitBuyGiftVO = (activityId: string): DyLimitBuyGiftVO | undefined => this.activityMap.get(activityId);

  findFirstOpenActivity = (): DyLimitBuyGiftVO | undefined => this.activityMap.ongoing;

  private merge(activityId: string, { giftInfo, dayInfo }: OneGift): void {
    this.getDyLimitBuyGiftVO(activityId)?.merge({
      giftInfo: giftInfo ? [giftInfo] : [],
      dayInfo: dayInfo ? [dayInfo] : [],
    });
  }

  requestLimitBuyGiftActivityInfo = (activityId: string) =>
    request(CmdCode.LimitBuyGiftActivityInfo, { activityId }, (news) =>
      this.getDyLimitBuyGiftVO(activityId)?.fill(news),
    );

  sendLimitBuyGiftBuy = (activityId: string, refId: number, buyCount: number) =>
    request(CmdCode.LimitBuyGiftActivityBuy, { activityId, refId, buyCount }, (news) => this.merge(activityId, news));

  /** After its last day, a gift may be sold anew. */
  async sendLimitBuyGiftActivityDayReward(activityId: string, refId: number): Promise<void> {
    await request(CmdCode.LimitBuyGiftActivityDayReward, { activityId, refId }, (news) => this.merge(activityId, news));
    if (!this.getDyLimitBuyGiftVO(activityId)?.getCanNewBuy(refId)) return;
    await Promise.all(this.activityMap.ids.map(this.requestLimitBuyGiftActivityInfo));
  }
}
