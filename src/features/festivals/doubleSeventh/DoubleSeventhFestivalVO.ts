import type { RowOf } from '#data/ref/table';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { stepState } from '#features/activities/activity/StepRules';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { Claim } from '#kit/view/claim';
import { type CmdDoubleSeventhFestivalLoginInfo, TaskState } from '#protocol/net';
import type { Int64 } from '#protocol/wire';
import { giftState } from './FestivalRules';
import type * as tables from './tables';

type Rows<T> = readonly RowOf<T>[];

/** Its pages, in the order of their tabs. */
export enum FestivalPage {
  login = 1,
  investment,
  charge,
  task,
}

/** The festival, and what she did there. */
export class DoubleSeventhFestivalVO {
  declare readonly activity: DynamicActivityVO;
  declare readonly gifts: Rows<typeof tables.DoubleSeventhFestivalLoginRef>;
  declare readonly payOuts: Rows<typeof tables.DoubleSeventhFestivalInvestmentRef>;
  declare readonly charges: Rows<typeof tables.DoubleSeventhFestivalChargeRef>;
  declare readonly wishes: Rows<typeof tables.DoubleSeventhFestivalTaskRef>;
  declare readonly steps: Rows<typeof tables.DoubleSeventhFestivalProgressRef>;

  buyInvestment = false;
  cumulativeVipExp: Int64 = 0;
  progress: Int64 = 0;
  investmentReward: readonly number[] = [];
  cumulativeChargeReward: readonly number[] = [];
  progressReward: readonly number[] = [];
  readonly task = new ActivityTasks();
  /** The days on which she came. */
  info: readonly CmdDoubleSeventhFestivalLoginInfo[] = [];
  /** The pages, each with 1 once she has looked at it. */
  firstRedPoint: readonly { readonly index: number; readonly value: number }[] = [];

  /** Counted from 1. */
  get today(): number {
    return TimerUtils.distanceStartTime(this.activity.startTime);
  }

  get paid(): number {
    return longToNumber(this.cumulativeVipExp);
  }

  giftState = (day: number) => giftState(day, this.today, this.info);

  /** Without the list no day pays. */
  payOutState = (refId: number) =>
    this.buyInvestment ? stepState({ refId, goal: refId }, this.today, this.investmentReward) : 'open';

  chargeState = ({ refId, vipExp: goal }: { readonly refId: number; readonly vipExp: number }) =>
    stepState({ refId, goal }, this.paid, this.cumulativeChargeReward);

  /** Whatever she isn't working on can be claimed, once. */
  wishState = (refId: number): Claim['state'] => {
    const { state } = this.task.get(refId) ?? { state: TaskState.Accepted };
    if (state === TaskState.Accepted) return 'open';
    return state === TaskState.Finished ? 'done' : 'ready';
  };

  /** What lies on the bridge, the nearest first. */
  get bridge() {
    return [...this.steps]
      .sort((a, b) => a.progress - b.progress)
      .map((row) => ({
        ...row,
        state: stepState({ refId: row.refId, goal: row.progress }, longToNumber(this.progress), this.progressReward),
      }));
  }

  /** Something waits on a page, or she hasn't looked at it yet. */
  calls(page: FestivalPage): boolean {
    return this.hasReward[page]() || !this.hasSeen(page);
  }

  hasSeen = (page: FestivalPage): boolean => this.firstRedPoint.some(({ index, value }) => index === page && value > 0);

  private readonly hasReward: Readonly<Record<FestivalPage, () => boolean>> = {
    [FestivalPage.login]: () => this.gifts.some(({ refId }) => this.giftState(refId) === 'ready'),
    [FestivalPage.investment]: () => this.payOuts.some(({ refId }) => this.payOutState(refId) === 'ready'),
    [FestivalPage.charge]: () => this.charges.some((row) => this.chargeState(row) === 'ready'),
    [FestivalPage.task]: () =>
      this.wishes.some(({ refId }) => this.wishState(refId) === 'ready') ||
      this.bridge.some(({ state }) => state === 'ready'),
  };
}
