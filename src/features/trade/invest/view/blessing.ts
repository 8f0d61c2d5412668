import type { Node } from '#engine/Node';
import type { Label } from '#engine/ui/Label';
import { Minute } from '#framework/constants';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { InvestProxy } from '../InvestProxy';
import { blessings } from '../InvestRules';

/** It lies on all towns alike. */
export const isBlessed = (): boolean => InvestProxy.re.getCityInfoVO(1)?.blessing ?? false;

/** When it ends, or the next one begins; 0 when today brings no more. */
function blessingTurn(): number {
  const today = TimerUtils.getNowZeroPoint();
  const minute = (TimerUtils.serverTime - today) / Minute;
  const turn = isBlessed()
    ? blessings().find(([from, to]) => from <= minute && minute < to)?.[1]
    : blessings().find(([from]) => minute < from)?.[0];
  return turn === undefined ? 0 : today + turn * Minute;
}

/** Counts down to it on a label, which a control carries. */
export function showBlessing(node: Node, label: Label): void {
  const words = isBlessed() ? Language.m129 : Language.m128;
  countdown(node, blessingTurn(), (left) => {
    label.text = left > 0 ? StringUtil.format(words, TimerUtils.leftTime(left)) : Language.p181;
  });
}
