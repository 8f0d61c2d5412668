import type { RowOf } from '#data/ref/table';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { readActivityRows } from '#features/activities/activity/readActivityRows';
import { eReceiveStatus } from '#framework/enums/views';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdFirstChargeInfo } from '#protocol/net';
import { dayRewardStatus, type eFirstType } from './FirstChargeRules';
import { firstChargeDailyRewardRef, firstChargeRef } from './tables';

export enum eActivityStatus {
  noData = 0,
  open = 1,
  close = 2,
}

/** Activity that rewards a player's first payments, with the player's progress in each payment tier. */
export class DyFirstChargeVO {
  readonly activityId: string;
  private readonly tiers: readonly RowOf<typeof firstChargeRef>[];
  private readonly dailyRewardRef: readonly RowOf<typeof firstChargeDailyRewardRef>[];

  constructor(
    activity: DynamicActivityVO,
    readonly firstChargeInfos = new KeyedList<CmdFirstChargeInfo>(({ refId }) => refId),
  ) {
    this.activityId = activity.activityId;
    this.tiers = readActivityRows(activity, firstChargeRef);
    this.dailyRewardRef = readActivityRows(activity, firstChargeDailyRewardRef);
  }

  getFirstChargeRef = (tier: eFirstType) => this.tiers.find(({ refId }) => refId === tier);
  getFirstChargeInfo = (tier: eFirstType): CmdFirstChargeInfo | undefined => this.firstChargeInfos.get(tier);

  getDailyRewardRef = (tier: eFirstType, day: number) =>
    this.dailyRewardRef.find(({ refId, days }) => refId === tier && days === day);

  setRewardCanTake(tiers: readonly eFirstType[]): void {
    this.setStatus(tiers, eReceiveStatus.canReceive);
  }

  setRewardTaken(tiers: readonly eFirstType[]): void {
    this.setStatus(tiers, eReceiveStatus.isReceive);
  }

  private setStatus(tiers: readonly eFirstType[], status: eReceiveStatus): void {
    for (const tier of tiers) {
      const info = this.getFirstChargeInfo(tier);
      if (info) info.status = status;
    }
  }

  /** Days on which the player can claim a reward. Day 1 is the day of the payment. */
  get days(): number[] {
    return [1, ...new Set(this.dailyRewardRef.map(({ days }) => days))].sort((a, b) => a - b);
  }

  stateOf(tier: eFirstType, day: number): eReceiveStatus {
    const info = this.getFirstChargeInfo(tier);
    if (!info) return eReceiveStatus.notReceive;
    const activeTime = longToNumber(info.activeTime);
    return dayRewardStatus(info, day, activeTime > 0 ? TimerUtils.getStartDay(activeTime) : 0);
  }

  isFirstChargeHaveReward = (tier: eFirstType, day: number): boolean =>
    this.stateOf(tier, day) === eReceiveStatus.canReceive;

  isHaveFirstChargeReward = (tier: eFirstType): boolean =>
    this.days.some((day) => this.isFirstChargeHaveReward(tier, day));

  /** `noData` until the server sends the player's state, `close` when all rewards are claimed, otherwise `open`. */
  getFirstChargeState(): eActivityStatus {
    const infos = this.firstChargeInfos.all;
    if (infos.length === 0) return eActivityStatus.noData;
    const isOver = infos.every(
      ({ status, receivedDays }) =>
        status === eReceiveStatus.isReceive && this.dailyRewardRef.every(({ days }) => receivedDays.includes(days)),
    );
    return isOver ? eActivityStatus.close : eActivityStatus.open;
  }
}
