import type { Node } from '#engine/Node';
import type { Label } from '#engine/ui/Label';
import { Minute } from '#framework/constants';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { InvestProxy } from '../InvestProxy';
import { blessingPeriods } from '../InvestRules';

/**
 * Whether the blessing (a bonus on output) is active now. Checks only the first town, since all towns have the same
 * state.
 */
export const isBlessingActive = (): boolean => InvestProxy.re.getCityInfoVO(1)?.blessing ?? false;

/**
 * Server time in milliseconds at which the blessing ends or the next one begins; 0 if no other blessing follows today.
 */
function nextBlessingChange(): number {
  const today = TimerUtils.getNowZeroPoint();
  const minute = (TimerUtils.serverTime - today) / Minute;
  const turn = isBlessingActive()
    ? blessingPeriods().find(([from, to]) => from <= minute && minute < to)?.[1]
    : blessingPeriods().find(([from]) => minute < from)?.[0];
  return turn === undefined ? 0 : today + turn * Minute;
}

/**
 * Counts down to the end of the blessing or the start of the next one. The countdown stops when `node` is destroyed.
 */
export function showBlessingCountdown(node: Node, label: Label): void {
  const words = isBlessingActive() ? Language.m129 : Language.m128;
  countdown(node, nextBlessingChange(), (left) => {
    label.text = left > 0 ? StringUtil.format(words, TimerUtils.leftTime(left)) : Language.p181;
  });
}
