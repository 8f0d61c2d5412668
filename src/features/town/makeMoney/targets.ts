import { CommonProxy } from '#data/player/CommonProxy';
import type { Node } from '#engine/Node';
import type { DollarRewardRef } from '#features/business/building/BuildingRefs';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { pushView } from '#kit/view/tap';

/** Kept for the player on the server; missing until she has read what they are. */
export const FIRST_OPEN = 'FirstOpenMakeMoneyTarget';

/** Targets are taken in order. */
export function isTaken({ refId }: DollarRewardRef): boolean {
  const current = TaskProxy.re.getMakeMoneyTask();
  return current === 0 || current > refId;
}

export const canTake = ({ refId, need }: DollarRewardRef): boolean =>
  TaskProxy.re.getMakeMoneyTask() === refId && TaskProxy.re.getMakeMoneyProgress() >= need;

export function progressText({ need }: DollarRewardRef): string {
  const money = (amount: number): string => MathUtil.brief(amount) + Language.w229;
  return `${money(TaskProxy.re.getMakeMoneyProgress())}/${money(need)}`;
}

/** The first time with a word about what they are. */
export function openMoneyTargets(control: Node): void {
  pushView(control, CommonProxy.re.getJson(FIRST_OPEN, true) ? 'MakeMoneyFirstDialog' : 'MakeMoneyTargetDialog');
}
