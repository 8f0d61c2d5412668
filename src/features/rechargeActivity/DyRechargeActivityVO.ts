import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { daysOf } from '#kit/activity/daysOf';
import { Localization } from '#platform/edition/Localization';
import { CmdEnumActivityType, type CmdRechargeInfo, type CmdSignInRechargeInfo } from '#protocol/net';
import { activityTable } from '../activity/activityTable';
import type { DynamicActivityVO } from '../activity/DynamicActivityVO';
import { inStepOrder, stepState } from '../activity/StepRules';
import { accRechargeGiftRef, dailyRechargeGiftRef, signInRechargeCountRef } from './tables';

const { DailyRecharge, AccRecharge, SignInRecharge } = CmdEnumActivityType;

/** In the order in which they are listed. */
export const KINDS = [DailyRecharge, AccRecharge, SignInRecharge] as const;
export type RechargeKind = (typeof KINDS)[number];

interface Goal {
  readonly refId: number;
  readonly target: number;
  readonly title: string;
  readonly reward: string;
}

/** How far she is, and what she has claimed. */
interface Progress {
  readonly now: number;
  readonly taken: readonly number[];
}

/** A goal as it is shown. */
export interface RechargeGoal extends Omit<Goal, 'reward'> {
  readonly state: 'ready' | 'open' | 'done';
  readonly now: number;
  readonly rewards: readonly ItemVO[];
}

const GOALS: Readonly<Record<RechargeKind, (activity: DynamicActivityVO) => Goal[]>> = {
  [DailyRecharge]: (activity) =>
    activityTable(activity, dailyRechargeGiftRef).map((row) => ({
      ...row,
      title: Localization.getLocalRechargeActivityTitle(row.target).join(''),
    })),
  [AccRecharge]: (activity) =>
    activityTable(activity, accRechargeGiftRef).map((row) => ({
      ...row,
      title: StringUtil.format(Language.p72p, row.target),
    })),
  [SignInRecharge]: (activity) =>
    activityTable(activity, signInRechargeCountRef).map((row) => ({ ...row, target: row.days })),
};

/** An activity that rewards what is paid while it runs. */
export class DyRechargeActivityVO {
  readonly activityId: string;
  readonly activityType: RechargeKind;
  readonly activityName: string;
  readonly startTime: number;
  readonly endTime: number;
  private readonly goals: readonly Goal[];

  /** What the server said before the operators changed something holds until it says something new. */
  constructor(
    activity: DynamicActivityVO,
    private progress: Progress | null = null,
  ) {
    this.activityId = activity.activityId;
    this.activityType = activity.activityType as RechargeKind;
    this.activityName = activity.activityName;
    this.startTime = activity.startTime;
    this.endTime = activity.endTime;
    this.goals = GOALS[this.activityType](activity);
  }

  renewed = (activity: DynamicActivityVO): DyRechargeActivityVO => new DyRechargeActivityVO(activity, this.progress);

  set rechargeInfo({ count, rewardIds }: CmdRechargeInfo) {
    this.progress = { now: longToNumber(count), taken: rewardIds };
  }

  set signRechargeVO({ continuityDays, rewardedCountIds }: CmdSignInRechargeInfo) {
    this.progress = { now: continuityDays, taken: rewardedCountIds };
  }

  setTaken(refId: number): void {
    const { progress } = this;
    if (progress) this.progress = { ...progress, taken: [...progress.taken, refId] };
  }

  getTimeStr = (): string => daysOf(this.startTime, this.endTime);

  getRechargeStr = (): string => `${this.progress?.now ?? 0}`;

  /** What can be claimed comes first, what was claimed last. */
  getListData(): RechargeGoal[] {
    const { now, taken } = this.progress ?? { now: 0, taken: [] };
    return this.goals
      .map(({ reward, ...goal }): RechargeGoal => {
        const state = stepState({ refId: goal.refId, goal: goal.target }, now, taken);
        return { ...goal, state, now, rewards: ItemUtils.design2itemList(reward) };
      })
      .sort(inStepOrder);
  }

  hasRedPoint = (): boolean => this.progress !== null && this.getListData().some(({ state }) => state === 'ready');
}
