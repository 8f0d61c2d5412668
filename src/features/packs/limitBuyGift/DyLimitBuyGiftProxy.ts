import { createActivityRecords } from '#features/activities/activity/ActivityRecords';
import { toArray } from '#features/activities/activity/mergeMessage';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { CmdCode } from '#protocol/codes';
import {
  CmdEnumActivityType,
  type CmdLimitBuyGiftActivityDayRewardInfo,
  type CmdLimitBuyGiftActivityInfo,
} from '#protocol/net';
import { dyLimitBuyGiftCtrl } from './badges';
import { DyLimitBuyGiftVO } from './DyLimitBuyGiftVO';
import { limitBuyGiftActivityRef } from './tables';

interface OneGift {
  readonly giftInfo: CmdLimitBuyGiftActivityInfo | null;
  readonly dayInfo: CmdLimitBuyGiftActivityDayRewardInfo | null;
}

/** Dynamic activities (`Dy`) that sell packs with a purchase limit. Some packs pay their reward on several days. */
export class DyLimitBuyGiftProxy extends RecordsProxy {
  static override readonly NAME: string = 'DyLimitBuyGiftProxy';
  declare static readonly re: DyLimitBuyGiftProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.LimitBuyGiftActivity,
    tables: { rows: limitBuyGiftActivityRef },
    known: () => new DyLimitBuyGiftVO(),
    ask: (activityId) => this.requestLimitBuyGiftActivityInfo(activityId),
    badges: (activityId) => dyLimitBuyGiftCtrl.path(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.LimitBuyGiftActivityBuyBc, keepGift);
  }

  getDyLimitBuyGiftVO = (activityId: string): DyLimitBuyGiftVO | undefined => this.records.get(activityId);

  findFirstOpenActivity = (): DyLimitBuyGiftVO | undefined => this.records.ongoing;

  requestLimitBuyGiftActivityInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.LimitBuyGiftActivityInfo, { activityId });

  sendLimitBuyGiftBuy = (activityId: string, refId: number, buyCount: number) =>
    this.records.send(CmdCode.LimitBuyGiftActivityBuy, { activityId, refId, buyCount }, keepGift);

  /**
   * Claims the daily reward of a pack. After the pack's last reward, refreshes all activities of this type, because the
   * pack may be for sale again.
   */
  async sendLimitBuyGiftActivityDayReward(activityId: string, refId: number): Promise<void> {
    await this.records.send(CmdCode.LimitBuyGiftActivityDayReward, { activityId, refId }, keepGift);
    if (!this.getDyLimitBuyGiftVO(activityId)?.getCanNewBuy(refId)) return;
    await Promise.all(this.records.ids.map(this.requestLimitBuyGiftActivityInfo));
  }
}

function keepGift({ giftInfo, dayInfo }: DyLimitBuyGiftVO, news: OneGift): void {
  giftInfo.patch(news.giftInfo);
  dayInfo.patch(toArray(news.dayInfo));
}
