interface Level {
  readonly makeMoneySpeed?: number;
  readonly costCount?: number;
}

/** Table row for a cat's level. Levels above the highest use the highest row. Undefined for level 0 (no cat). */
export const catLevelRow = <L extends Level>(levels: readonly L[], level: number): L | undefined =>
  levels[Math.min(level, levels.length) - 1];

/** Money per minute that a cat adds to its shop, before percentage bonuses. */
export const catIncome = (levels: readonly Level[], level: number): number =>
  catLevelRow(levels, level)?.makeMoneySpeed ?? 0;

/** Estimates the level of a new cat fed with `food`. Inexact: each level-up counts the cost of the following one. */
export function previewCatLevel(levels: readonly Level[], food: number): number {
  let left = food;
  let reached = 1;
  while (reached < levels.length) {
    left -= levels[reached]!.costCount ?? 0;
    if (left <= 0) break;
    reached++;
  }
  return reached;
}
