import type { Node } from '#engine/Node';
import { clearTweens, tween } from '#engine/Tween';

const LEVEL_MS = 800;
/** Maximum duration of the whole animation in milliseconds, however many levels were gained. */
const MAX_TOTAL_MS = 4000;

/** Current level, and the points collected towards the next level. */
export interface LevelProgress {
  readonly level: number;
  readonly current: number;
}

/** Level progress that each bar shows now. `of` identifies the owner of the progress, such as an activity. */
const bars = new WeakMap<Node, { of: unknown; level: number; current: number }>();

/** Animates a progress bar through each gained level. If `of` (such as an activity's id) changes, the bar jumps. */
export function runProgress(
  bar: Node,
  of: unknown,
  to: LevelProgress,
  maxOf: (level: number) => number,
  show: (now: LevelProgress, max: number) => void,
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
    tween(at, { current }, Math.min(LEVEL_MS, MAX_TOTAL_MS / (levels + 1)), { step, done });
  };
  bars.set(bar, at);
  clearTweens(at);
  if (!hasGrown) Object.assign(at, { of, level: to.level, current: to.current });
  step();
  if (hasGrown) run();
}
