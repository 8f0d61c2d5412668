import { CommonProxy } from '#data/player/CommonProxy';
import type { Node } from '#engine/Node';
import type { DollarRewardRef } from '#features/business/building/BuildingRefs';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { pushView } from '#kit/view/tap';

/** Key of a player setting on the server: false once the player has seen the introduction to money targets. */
export const MONEY_INTRO_KEY = 'FirstOpenMakeMoneyTarget';

/** Whether the player has claimed a money target's reward. Rewards are claimed in the order of their ids. */
export function isMoneyTargetClaimed({ refId }: DollarRewardRef): boolean {
  const current = TaskProxy.re.getMakeMoneyTask();
  return current === 0 || current > refId;
}

/** Whether the reward for a target can be claimed. Only the first unclaimed target can be. */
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
