import { CommonProxy } from '#data/player/CommonProxy';
import type { Node } from '#engine/Node';
import type { DollarRewardRef } from '#features/business/building/BuildingRefs';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { pushView } from '#kit/view/tap';

/** Key of a value that the server saves for the player. False once the introduction to the money targets was shown. */
export const MONEY_INTRO_KEY = 'FirstOpenMakeMoneyTarget';

/** Whether the reward was claimed. Rewards can only be claimed in order; the current target is 0 after the last one. */
export function isMoneyTargetTaken({ refId }: DollarRewardRef): boolean {
  const current = TaskProxy.re.getMakeMoneyTask();
  return current === 0 || current > refId;
}

export const canTakeMoneyTarget = ({ refId, need }: DollarRewardRef): boolean =>
  TaskProxy.re.getMakeMoneyTask() === refId && TaskProxy.re.getMakeMoneyProgress() >= need;

export function moneyProgressText({ need }: DollarRewardRef): string {
  const money = (amount: number): string => MathUtil.brief(amount) + Language.w229;
  return `${money(TaskProxy.re.getMakeMoneyProgress())}/${money(need)}`;
}

/** Opens the money targets. The first time, an introduction comes before them. */
export function openMoneyTargets(control: Node): void {
  pushView(control, CommonProxy.re.getJson(MONEY_INTRO_KEY, true) ? 'MakeMoneyFirstDialog' : 'MakeMoneyTargetDialog');
}
