import type { RowOf } from '#data/ref/table';
import type { easyPassLevelRewardRef } from './tables';

export type LevelRow = RowOf<typeof easyPassLevelRewardRef>;

export const PASS_EXP = 100059;

/** The level that so much experience makes, and what is left towards the next one. The last is never left. */
export function levelOf(total: number, rows: readonly LevelRow[]): { readonly level: number; readonly exp: number } {
  let [level, exp] = [1, total];
  for (const { needExp } of rows.slice(0, -1)) {
    if (exp < needExp) break;
    exp -= needExp;
    level++;
  }
  return { level, exp };
}

/** The levels whose rewards were taken. */
export interface Taken {
  readonly base: readonly number[];
  readonly plus: readonly number[];
}

export const hasBaseReward = ({ level, baseReward }: LevelRow, { base }: Taken): boolean =>
  baseReward !== '' && !base.includes(level);
export const hasPlusReward = ({ level, advancedReward }: LevelRow, { plus }: Taken): boolean =>
  advancedReward !== '' && !plus.includes(level);
