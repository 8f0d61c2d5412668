import type { Node } from '#engine/Node';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';

/** Shows the start, the end and the remaining time of an event in a label. */
export function showFestivalTime(label: Node & { text: unknown }, start: number, end: number): void {
  const [from, to] = [start, end].map((time) => TimerUtils.format(time, Language.w235));
  countdown(label, end, (left) => {
    const rest = left > 0 ? StringUtil.format(Language.festivalLeft, TimerUtils.leftTime1(left)) : Language.p181;
    label.text = StringUtil.format(Language.w236, from, to, rest);
  });
}
