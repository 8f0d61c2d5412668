import { StateProxy } from '#framework/facade/StateProxy';
import { request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import type { CmdZeroBuyInfo } from '#protocol/net';
import { refundOffers, type ZeroBuyRef } from './ZeroBuyRefMgr';
import { dueRewardDays, refundTime } from './ZeroBuyRules';

/** Bought packs whose price is refunded after some days. */
export class ZeroMoneyShoppingProxy extends StateProxy<KeyedList<CmdZeroBuyInfo>> {
  static override readonly NAME: string = 'ZeroMoneyShoppingProxy';
  declare static readonly re: ZeroMoneyShoppingProxy;

  protected fresh(): KeyedList<CmdZeroBuyInfo> {
    return new KeyedList(({ refId }) => refId);
  }

  /** Daily reset: new rewards and refunds are available. */
  override async dealOClock(): Promise<void> {
    await this.sendZeroBuyInfo();
  }

  get info(): CmdZeroBuyInfo[] {
    return this.state.all;
  }

  getZeroBuyInfo = (refId: number): CmdZeroBuyInfo | undefined => this.state.get(refId);

  setZeroBuyInfo = (record: CmdZeroBuyInfo | null | undefined): void => {
    if (record) this.state.patch([record]);
  };

  sendZeroBuyInfo = () => request(CmdCode.ZeroBuyInfo, null, ({ info }) => this.state.fill(info));
  sendZeroBuy = (refId: number) => request(CmdCode.ZeroBuy, { refId }, ({ info }) => this.setZeroBuyInfo(info));
  sendZeroBuyReturnReward = (refId: number) =>
    request(CmdCode.ZeroBuyReturnReward, { refId }, ({ info }) => this.setZeroBuyInfo(info));
  sendZeroBuyDailyReward = (refId: number, day: number) =>
    request(CmdCode.ZeroBuyDailyReward, { refId, day }, ({ info }) => this.setZeroBuyInfo(info));

  /** Milliseconds until the price of a bought pack is refunded. 0 if the refund is available or was claimed. */
  timeToReturn(row: ZeroBuyRef): number {
    return Math.max(0, refundTime(row, this.purchaseDay(row)) - TimerUtils.serverTime);
  }

  canTakeBack(row: ZeroBuyRef): boolean {
    const bought = this.getZeroBuyInfo(row.refId);
    return !!bought && !bought.receivedReturnReward && this.timeToReturn(row) === 0;
  }

  /** First day whose daily reward can be claimed now. Day 1 is the day of purchase. Undefined if there is none. */
  getOpenDay(row: ZeroBuyRef): number | undefined {
    const bought = this.getZeroBuyInfo(row.refId);
    if (!bought || !row.dailyReward) return undefined;
    const due = dueRewardDays(row, this.purchaseDay(row), TimerUtils.serverTime);
    return due.find((day) => !bought.dailyRewardDays.includes(day));
  }

  canTake = (row: ZeroBuyRef): boolean => this.canTakeBack(row) || this.getOpenDay(row) !== undefined;

  /** Whether the player has bought all packs and claimed all their rewards and refunds. */
  isGetAllReward(): boolean {
    return refundOffers().every(({ refId, days, dailyReward }) => {
      const bought = this.getZeroBuyInfo(refId);
      return !!bought?.receivedReturnReward && (!dailyReward || bought.dailyRewardDays.length >= days);
    });
  }

  private purchaseDay({ refId }: ZeroBuyRef): number {
    return TimerUtils.zeroPoint(longToNumber(this.getZeroBuyInfo(refId)?.buyTime));
  }
}
