import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { identityName } from '#data/ref/tables/PlayerRefs';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { FundPage, GrowFundTaskRef } from './GrowFundProxy';
import { FundRowState } from './GrowFundRules';

const { format } = StringUtil;
const { ready, paidLeft, taken, freeTaken } = FundRowState;

/** Formats the goal of a fund step, such as "LV.10". The keys are fund types: see `type` in `growFundTypeRef`. */
const GOAL_FORMATS: Readonly<Record<number, (goal: number) => string>> = {
  1: (goal) => `LV.${goal}`,
  3: (goal) => `${goal}${Language.Lang.j5}`,
  4: (goal) => format(Language.Lang.j7, goal),
  5: (goal) => `${goal}${Language.Lang.j4}`,
  6: (goal) => format(Language.Lang.j6, goal),
  8: identityName,
};

/** Step of a growth fund: a goal, its rewards, and whether the rewards can be claimed. */
export class GrowFundItemVO {
  constructor(
    private readonly page: FundPage,
    private readonly task: GrowFundTaskRef,
    readonly state: FundRowState,
    /** Whether the player has reached the goal, even without having bought the fund. */
    readonly isReached: boolean,
  ) {}

  getActivityId = (): string => this.page.activityId;
  getRefId = (): number => this.task.refId;
  getTitle = (): string => this.task.name;
  getLvDesc = (): string => GOAL_FORMATS[this.page.row.type]?.(this.task.count) ?? '';
  getReward = (): ItemVO[] => ItemUtils.design2itemList(this.task.reward);
  getFreeReward = (): ItemVO | undefined => ItemUtils.design2itemList(this.task.freeReward)[0];

  get canReceive(): boolean {
    return this.state === ready || this.state === paidLeft;
  }

  get isFreeRewardGot(): boolean {
    return [taken, freeTaken, paidLeft].includes(this.state);
  }
}
