import { CommonProxy } from '#data/player/CommonProxy';
import type { Node } from '#engine/Node';
import type { DollarRewardRef } from '#features/business/building/BuildingRefs';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { pushView } from '#kit/view/tap';

/**
 * Key of a flag that the server stores for the player. It's false once the player has seen the introduction to the
 * money targets.
 */
export const MONEY_INTRO_KEY = 'FirstOpenMakeMoneyTarget';

/**
 * Whether the player has claimed the reward of a money target. Rewards are claimed in order. When all are claimed, the
 * id of the current target is 0.
 */
export function isMoneyTargetClaimed({ refId }: DollarRewardRef): boolean {
  const current = TaskProxy.re.getMakeMoneyTask();
  return current === 0 || current > refId;
}

export const canClaimMoneyTarget = ({ refId, need }: DollarRewardRef): boolean =>
  TaskProxy.re.getMakeMoneyTask() === refId && TaskProxy.re.getMakeMoneyProgress() >= need;

export function moneyProgressText({ need }: DollarRewardRef): string {
  const money = (amount: number): string => MathUtil.brief(amount) + Language.w229;
  return `${money(TaskProxy.re.getMakeMoneyProgress())}/${money(need)}`;
}

/** Opens the dialog with the money targets, or their introduction if the player hasn't seen that yet. */
export function openMoneyTargets(control: Node): void {
  pushView(control, CommonProxy.re.getJson(MONEY_INTRO_KEY, true) ? 'MakeMoneyFirstDialog' : 'MakeMoneyTargetDialog');
}
