import type { Node } from '#engine/Node';
import type { Label } from '#engine/ui/Label';
import { Minute } from '#framework/constants';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { InvestProxy } from '../InvestProxy';
import { blessingPeriods } from '../InvestRules';

/** Whether the blessing (a bonus on the output of all map points) is active now. */
export const isBlessingActive = (): boolean => InvestProxy.re.getCityInfoVO(1)?.blessing ?? false;

/** Server time in milliseconds when the blessing (a bonus on output) next begins or ends; 0 if not today. */
function nextBlessingChange(): number {
  const today = TimerUtils.getNowZeroPoint();
  const minute = (TimerUtils.serverTime - today) / Minute;
  const turn = isBlessingActive()
    ? blessingPeriods().find(([from, to]) => from <= minute && minute < to)?.[1]
    : blessingPeriods().find(([from]) => minute < from)?.[0];
  return turn === undefined ? 0 : today + turn * Minute;
}

/** Shows a countdown to the end of the blessing (a bonus on output) or to the start of the next blessing. */
export function showBlessingCountdown(node: Node, label: Label): void {
  const words = isBlessingActive() ? Language.m129 : Language.m128;
  countdown(node, nextBlessingChange(), (left) => {
    label.text = left > 0 ? StringUtil.format(words, TimerUtils.leftTime(left)) : Language.p181;
  });
}
