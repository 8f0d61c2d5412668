import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { Second } from '../constants';
import { TimerUtils } from '../util/TimerUtils';

type Show = (left: number) => void;

/**
 * Counts down to the server time `end`: calls `show` with the remaining milliseconds now and every second, and `done`
 * at the end. A new countdown for the same node replaces the previous one. Destroying the node stops the countdown.
 */
export function countdown(node: Node, end: number, show: Show, done?: () => void): void {
  clock.real.loop(Second, node, tick, [end, show, done]);
  show(Math.max(0, end - TimerUtils.serverTime));
}

export function stopCountdown(node: Node): void {
  clock.real.clear(node, tick);
}

function tick(this: Node, end: number, show: Show, done?: () => void): void {
  const left = end - TimerUtils.serverTime;
  show(Math.max(0, left));
  if (left > 0) return;
  stopCountdown(this);
  done?.();
}
