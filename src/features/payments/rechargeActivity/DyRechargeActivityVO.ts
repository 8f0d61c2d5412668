import { GlobalData } from '#data/player/GlobalData';
import type { RowOf } from '#data/ref/table';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { goalClaims } from '#features/activities/activity/goalClaims';
import { Day } from '#framework/constants';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { formatDateRange } from '#kit/activity/formatDateRange';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import { Localization } from '#platform/edition/Localization';
import { CmdEnumActivityType } from '#protocol/net';
import { DyRechargeActivityProxy } from './DyRechargeActivityProxy';
import type { accRechargeGiftRef, dailyRechargeGiftRef, signInRechargeCountRef } from './tables';

const { DailyRecharge, AccRecharge, SignInRecharge } = CmdEnumActivityType;

/** Types of activities that reward payments, in display order. */
export const RECHARGE_ACTIVITY_TYPES = [DailyRecharge, AccRecharge, SignInRecharge] as const;
export type RechargeActivityType = (typeof RECHARGE_ACTIVITY_TYPES)[number];

/** Activity that rewards payments. Its type decides whether the rewards in `daily`, `total` or `inARow` apply. */
export class DyRechargeActivityVO {
  declare readonly activity: DynamicActivityVO;
  declare readonly daily: readonly RowOf<typeof dailyRechargeGiftRef>[];
  declare readonly total: readonly RowOf<typeof accRechargeGiftRef>[];
  declare readonly inARow: readonly RowOf<typeof signInRechargeCountRef>[];
  /** Progress towards the goals: the amount paid, or the number of consecutive days with a payment. */
  now = 0;
  taken: readonly number[] = [];

  get activityId(): string {
    return this.activity.activityId;
  }

  get activityType(): RechargeActivityType {
    return this.activity.activityType as RechargeActivityType;
  }

  getTimeStr = (): string => formatDateRange(this.activity.startTime, this.activity.endTime);

  getRechargeStr = (): string => `${this.now}`;

  private get goals() {
    const ofToday = (target: number): string => Localization.getLocalRechargeActivityTitle(target).join('');
    const inAll = (target: number): string => StringUtil.format(Language.p72p, target);
    const { activityType, daily, inARow, total } = this;
    if (activityType === SignInRecharge) return inARow.map((row) => ({ ...row, goal: row.days, label: row.title }));
    const [rows, label] = activityType === DailyRecharge ? [daily, ofToday] : [total, inAll];
    return rows.map((row) => ({ ...row, goal: row.target, label: label(row.target) }));
  }

  /** Goals for the list in the view: goals with a claimable reward first, goals with a claimed reward last. */
  getListData(): NamedClaim[] {
    const { activityType, goals, now, taken } = this;
    const claims = goalClaims(goals, {
      now,
      taken,
      way: eGetWayType.RECHARGE_DIAMOND,
      openLabel: Language.p202,
      take: (refId) => DyRechargeActivityProxy.re.takeReward(this, refId),
    });
    return activityType === SignInRecharge ? claims.map(this.adjustToDaysLeft) : claims;
  }

  /**
   * Changes the button of a goal for consecutive days: to "tomorrow" if the player has already paid today, or to
   * "missed" if too few days are left.
   */
  private adjustToDaysLeft = (claim: NamedClaim): NamedClaim => {
    if (claim.state !== 'open') return claim;
    const isTodayDone = this.now > 0 && GlobalData.player.cumulativeChargeDaily > 0;
    const daysLeft = Math.ceil((this.activity.endTime - TimerUtils.serverTime) / Day) - Number(isTodayDone);
    if (claim.goal - this.now > daysLeft) return { ...claim, way: 0, openLabel: Language.missed };
    return isTodayDone ? { ...claim, way: 0, openLabel: Language.chargeTomorrow } : claim;
  };

  hasRedPoint = (): boolean => this.getListData().some(({ state }) => state === 'ready');
}
