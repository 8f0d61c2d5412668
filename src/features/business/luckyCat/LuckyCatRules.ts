interface Level {
  readonly makeMoneySpeed?: number;
  readonly costCount?: number;
}

/** Row of a cat's level, capped at the highest one. Undefined for level 0, which means no cat. */
export const catLevelRow = <L extends Level>(levels: readonly L[], level: number): L | undefined =>
  levels[Math.min(level, levels.length) - 1];

/** Money per minute that a cat adds to its shop, before any ratio. */
export const catIncome = (levels: readonly Level[], level: number): number =>
  catLevelRow(levels, level)?.makeMoneySpeed ?? 0;

/**
 * Level that the offer of a new cat promises for the owned food. Differs from real level-ups: each level costs the
 * amount in its own row, and some food must be left over.
 */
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
