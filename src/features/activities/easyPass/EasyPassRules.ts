import type { RowOf } from '#data/ref/table';
import type { easyPassLevelRewardRef } from './tables';

export type PassLevelRow = RowOf<typeof easyPassLevelRewardRef>;

/** Item id of the experience that players gain for the season pass. */
export const PASS_EXP = 100059;

/** Calculates the pass level, and the experience gained since that level, from the player's total experience. */
export function passLevelFromExp(
  total: number,
  rows: readonly PassLevelRow[],
): { readonly level: number; readonly exp: number } {
  let [level, exp] = [1, total];
  for (const { needExp } of rows.slice(0, -1)) {
    if (exp < needExp) break;
    exp -= needExp;
    level++;
  }
  return { level, exp };
}

/** Levels whose rewards the player has claimed: `base` for the basic rewards, `plus` for the advanced rewards. */
export interface TakenLevels {
  readonly base: readonly number[];
  readonly plus: readonly number[];
}

/** Whether a level has a basic reward that the player hasn't claimed. Also true for levels not reached yet. */
export const hasUnclaimedBaseReward = ({ level, baseReward }: PassLevelRow, { base }: TakenLevels): boolean =>
  baseReward !== '' && !base.includes(level);
/** Whether a level has an advanced reward that the player hasn't claimed. The reward may still be locked. */
export const hasUnclaimedAdvancedReward = ({ level, advancedReward }: PassLevelRow, { plus }: TakenLevels): boolean =>
  advancedReward !== '' && !plus.includes(level);
