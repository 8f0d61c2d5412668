import { createActivityRecords } from '#features/activities/activity/ActivityRecords';
import { mergeMessage } from '#features/activities/activity/mergeMessage';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type DynamicLotteryTimes } from '#protocol/net';
import { ForwardRankVO } from './ForwardRankVO';
import { kfForwardRankConfigRef } from './tables';

/** State and requests of the daily spending contest, whose messages are called `ForwardRank…`. */
export class ActivityRankProxy extends RecordsProxy {
  static override readonly NAME: string = 'ActivityRankProxy';
  declare static readonly re: ActivityRankProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.ForwardRank,
    tables: { configs: kfForwardRankConfigRef },
    known: () => new ForwardRankVO(),
    ask: async (): Promise<void> => {
      await this.sendForwardRankInfo();
      await this.sendForwardRank();
    },
  });

  override onRegister(): void {
    const { records } = this;
    records.hear(CmdCode.ForwardRankScoreBc, (record, said) => {
      mergeMessage(record, said);
      record.scoreInfo = said.info;
    });
    records.hear(CmdCode.ForwardRankPayBc, (record, { info }) => {
      record.payInfo = info;
    });
    records.hear(CmdCode.ForwardRankCostItemBc, (record, { info }) => {
      record.costInfo = info;
    });
    records.hear(CmdCode.ForwardRankServerRecordBc);
  }

  private get activityId(): string {
    return this.records.ids[0] ?? '';
  }

  sendForwardRankInfo = (): Promise<unknown> =>
    this.records.fetch(CmdCode.ForwardRankInfo, { activityId: this.activityId });

  sendForwardRank = (): Promise<unknown> => this.records.fetch(CmdCode.ForwardRank, { activityId: this.activityId });

  /** Turns the prize wheel. Not sent with `records.send`, which would show the reward before the wheel has stopped. */
  sendForwardRankLottery = (type: DynamicLotteryTimes) =>
    request(CmdCode.ForwardRankLottery, { activityId: this.activityId, type }, ({ playerRecords, processInfo }) =>
      this.records.keep(undefined, { playerRecords, lotteryInfo: processInfo }),
    );

  sendForwardRankLotteryRank = () => request(CmdCode.ForwardRankLotteryRank, { activityId: this.activityId });

  sendForwardRankLotteryProcessReward = (refId: number): Promise<void> =>
    this.records.send(CmdCode.ForwardRankLotteryProcessReward, this.named(refId), (record, { processInfo }) => {
      record.lotteryInfo = processInfo;
    });

  sendForwardRankScoreProcessReward = (refId: number): Promise<void> =>
    this.records.send(CmdCode.ForwardRankScoreProcessReward, this.named(refId), (record, { processInfo }) => {
      record.scoreInfo = processInfo;
    });

  sendForwardRankAccPayReward = (refId: number): Promise<void> =>
    this.records.send(CmdCode.ForwardRankAccPayReward, this.named(refId), (record, { processInfo }) => {
      record.payInfo = processInfo;
    });

  sendForwardRankAccCostReward = (refId: number): Promise<void> =>
    this.records.send(CmdCode.ForwardRankAccCostReward, this.named(refId), (record, { processInfo }) => {
      record.costInfo = processInfo;
    });

  sendForwardRankSpecialBuy = (refId: number): Promise<void> =>
    this.records.send(CmdCode.ForwardRankSpecialBuy, this.named(refId), ({ specialBuyInfo }, { buyInfo }) =>
      specialBuyInfo.patch(buyInfo),
    );

  sendForwardRankFlashSale = (refId: number): Promise<void> =>
    this.records.send(CmdCode.ForwardRankFlashSale, this.named(refId), ({ flashSaleInfo }, { buyInfo }) =>
      flashSaleInfo.patch(buyInfo),
    );

  sendForwardRankBenefitBuy = (refId: number): Promise<void> =>
    this.records.send(CmdCode.ForwardRankBenefitBuy, this.named(refId), ({ benefitBuyInfo }, { buyInfo }) =>
      benefitBuyInfo.patch(buyInfo),
    );

  private named = (refId: number) => ({ activityId: this.activityId, refId });
}
