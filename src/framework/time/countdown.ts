import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { Second } from '../constants';
import { TimerUtils } from '../util/TimerUtils';

type Show = (left: number) => void;

/**
 * Calls `show` every second with the milliseconds until the server time `end`, then calls `done`. Stops when the node
 * is destroyed or gets another countdown.
 */
export function countdown(node: Node, end: number, show: Show, done?: () => void): void {
  if (node.destroyed) return;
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
