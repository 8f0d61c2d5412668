import { CommonName, CommonProxy } from '#data/player/CommonProxy';
import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdStochasticRechargeInfo } from '#protocol/net';
import { type DailyGift, findDailyGift } from './RandomGiftRules';
import { stochasticRechargeGiftRef } from './tables';

/** Activity with a gift for the first payment of each day. Despite the name, the gifts aren't random. */
export class StochasticRechargeProxy extends RecordsProxy {
  static override readonly NAME: string = 'StochasticRechargeProxy';
  declare static readonly re: StochasticRechargeProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.StochasticRechargeActivity,
    tables: { gifts: stochasticRechargeGiftRef },
    known: () => ({
      /** Current day of the activity, starting at 1. 0 until the server has sent it. */
      days: 0,
      rechargeInfo: null as CmdStochasticRechargeInfo | null,
    }),
    ask: (activityId) => this.sendStochasticRechargeInfo(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.StochasticRechargeBc, (record, { rechargeInfos: [info = null] }) => {
      record.rechargeInfo = info;
    });
  }

  get isRunning(): boolean {
    return this.records.ids.length > 0;
  }

  get activityOpenDay(): number {
    return this.records.get()?.days ?? 0;
  }

  /** Gift that the player can claim today after a payment. */
  getRef(): DailyGift | undefined {
    return findDailyGift(this.records.get()?.gifts ?? [], this.activityOpenDay);
  }

  isRecharge = (): boolean => (this.records.get()?.rechargeInfo?.count ?? 0) > 0;
  isReceive = (refId: number): boolean => this.records.get()?.rechargeInfo?.rewardIds.includes(refId) ?? false;
  isCanReward = (refId: number): boolean => this.isRecharge() && !this.isReceive(refId);

  /** Whether the activity is running and the player hasn't opened its view today. */
  get isNews(): boolean {
    return this.isRunning && CommonProxy.re.getIsDayFirst(CommonName.StochasticRecharge);
  }

  markSeen = (): void => CommonProxy.re.markDay(CommonName.StochasticRecharge);

  sendStochasticRechargeInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.StochasticRechargeInfo, { activityId });

  sendStochasticRechargeReward = (activityId: string, refId: number) =>
    this.records.send(CmdCode.StochasticRechargeReward, { activityId, refId }, ({ rechargeInfo }) =>
      rechargeInfo?.rewardIds.push(refId),
    );
}

/** Data of the activity with a gift for each day's first payment. Despite the name, the gifts aren't random. */
export type FirstPaymentGiftRecord = RecordOf<StochasticRechargeProxy['records']>;
