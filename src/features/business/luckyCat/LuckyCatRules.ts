interface Level {
  readonly makeMoneySpeed?: number;
  readonly costCount?: number;
}

/** Beyond the last level everything stays as it is there; level 0 is no cat at all. */
export const levelRow = <L extends Level>(levels: readonly L[], level: number): L | undefined =>
  levels[Math.min(level, levels.length) - 1];

/** Money a minute that a cat adds to its shop, before all ratios. */
export const catMoney = (levels: readonly Level[], level: number): number =>
  levelRow(levels, level)?.makeMoneySpeed ?? 0;

/** How many levels a new cat is shown to reach with the food that is there: each row asks for its own cost. */
export function levelsInReach(levels: readonly Level[], food: number): number {
  let left = food;
  let reached = 1;
  while (reached < levels.length) {
    left -= levels[reached]!.costCount ?? 0;
    if (left <= 0) break;
    reached++;
  }
  return reached;
}
