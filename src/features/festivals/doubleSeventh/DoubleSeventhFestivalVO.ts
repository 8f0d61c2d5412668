import type { RowOf } from '#data/ref/table';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { goalState } from '#features/activities/activity/StepRules';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { ClaimableReward } from '#kit/view/claim';
import { type CmdDoubleSeventhFestivalLoginInfo, TaskState } from '#protocol/net';
import type { Int64 } from '#protocol/wire';
import { loginGiftState } from './FestivalRules';
import type * as tables from './tables';

type Rows<T> = readonly RowOf<T>[];

/** Pages of the festival, in the order of their tabs. */
export enum FestivalPage {
  login = 1,
  investment,
  charge,
  task,
}

/** The festival's rows from the design tables, and the player's progress. */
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
  /** Days on which the player logged in, and whether each day's gift was claimed. */
  info: readonly CmdDoubleSeventhFestivalLoginInfo[] = [];
  /** Pages of the festival that the player has opened (`value` 1) or not (0). */
  firstRedPoint: readonly { readonly index: number; readonly value: number }[] = [];

  /** Day of the festival, from 1. */
  get today(): number {
    return TimerUtils.distanceStartTime(this.activity.startTime);
  }

  get paid(): number {
    return longToNumber(this.cumulativeVipExp);
  }

  giftState = (day: number) => loginGiftState(day, this.today, this.info);

  /** State of the second login gift for a day. Always 'open' (locked) without the gift list, a paid product. */
  payOutState = (refId: number) =>
    this.buyInvestment ? goalState({ refId, goal: refId }, this.today, this.investmentReward) : 'open';

  chargeState = ({ refId, vipExp: goal }: { readonly refId: number; readonly vipExp: number }) =>
    goalState({ refId, goal }, this.paid, this.cumulativeChargeReward);

  /** State of a task's reward: 'open' while the task is in progress, 'done' once claimed, otherwise 'ready'. */
  wishState = (refId: number): ClaimableReward['state'] => {
    const { state } = this.task.get(refId) ?? { state: TaskState.Accepted };
    if (state === TaskState.Accepted) return 'open';
    return state === TaskState.Finished ? 'done' : 'ready';
  };

  /** Rewards of the bridge (the festival's progress bar), sorted by the progress that they require. */
  get bridge() {
    return [...this.steps]
      .sort((a, b) => a.progress - b.progress)
      .map((row) => ({
        ...row,
        state: goalState({ refId: row.refId, goal: row.progress }, longToNumber(this.progress), this.progressReward),
      }));
  }

  /** Whether the tab of a festival page shows a badge: the page has a reward to claim or was never opened. */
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
