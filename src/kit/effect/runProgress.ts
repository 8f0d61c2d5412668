import type { Node } from '#engine/Node';
import { clearTweens, tween } from '#engine/Tween';

const LEVEL_MS = 800;
/** Many levels share it: nobody waits for twenty. */
const MOST_MS = 4000;

/** How far somebody is: on a level, with so much of the next one gathered. */
export interface Progress {
  readonly level: number;
  readonly current: number;
}

/** What each bar shows at the moment. */
const bars = new WeakMap<Node, { of: unknown; level: number; current: number }>();

/**
 * A bar that gains several levels at once runs through each of them. It jumps when it is shown first, when it turns to
 * the progress `of` somebody else, and when something was taken back.
 */
export function runProgress(
  bar: Node,
  of: unknown,
  to: Progress,
  maxOf: (level: number) => number,
  show: (now: Progress, max: number) => void,
): void {
  const at = bars.get(bar) ?? {
    of,
    ...to,
    get destroyed() {
      return bar.destroyed;
    },
  };
  const levels = to.level - at.level;
  const hasGrown = at.of === of && (levels > 0 || (levels === 0 && to.current > at.current));
  const step = (): void => show({ level: at.level, current: Math.round(at.current) }, maxOf(at.level));
  const run = (): void => {
    const isThere = at.level === to.level;
    const current = isThere ? to.current : maxOf(at.level);
    const done = (): void => {
      if (isThere) return;
      Object.assign(at, { level: at.level + 1, current: 0 });
      run();
    };
    tween(at, { current }, Math.min(LEVEL_MS, MOST_MS / (levels + 1)), { step, done });
  };
  bars.set(bar, at);
  clearTweens(at);
  if (!hasGrown) Object.assign(at, { of, level: to.level, current: to.current });
  step();
  if (hasGrown) run();
}
