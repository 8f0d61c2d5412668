import type { RowOf } from '#data/ref/table';
import type { easyPassLevelRewardRef } from './tables';

export type LevelRow = RowOf<typeof easyPassLevelRewardRef>;

export const PASS_EXP = 100059;

/**
 * Calculates the level for a total of experience, and the experience left for the next level. At the last level,
 * experience keeps adding up.
 */
export function levelOf(total: number, rows: readonly LevelRow[]): { readonly level: number; readonly exp: number } {
  let [level, exp] = [1, total];
  for (const { needExp } of rows.slice(0, -1)) {
    if (exp < needExp) break;
    exp -= needExp;
    level++;
  }
  return { level, exp };
}

/** Levels whose basic and advanced rewards the player has claimed. */
export interface Taken {
  readonly base: readonly number[];
  readonly plus: readonly number[];
}

export const hasBaseReward = ({ level, baseReward }: LevelRow, { base }: Taken): boolean =>
  baseReward !== '' && !base.includes(level);
export const hasPlusReward = ({ level, advancedReward }: LevelRow, { plus }: Taken): boolean =>
  advancedReward !== '' && !plus.includes(level);
