import type { RowOf } from '#data/ref/table';
import type { bargainScoreRef, bargainStageRef } from './tables';

export type BargainStageRef = RowOf<typeof bargainStageRef>;
export type BargainScoreRef = RowOf<typeof bargainScoreRef>;

/** Highest grade of a deal. */
export const GRADE_SS = 5;
/** Lowest grade that unlocks the next deal. */
export const GRADE_S = 4;

/** Minimum scores of the grades C, B, A, S and SS. */
export const parseGradeThresholds = (row: BargainScoreRef): number[] =>
  [row.scoreRange1, row.scoreRange2, row.scoreRange3, row.scoreRange4, row.scoreRange5].map((range) =>
    Number.parseInt(range, 10),
  );

/** Grade of a score: 1 (C) to 5 (SS), or 0 if it is too low for a C. */
export const gradeForScore = (thresholds: readonly number[], score: number): number =>
  thresholds.filter((least) => score >= least).length;

/**
 * Filled part of the score bar, from 0 to 1. The bar is empty up to the minimum score of grade C. Reaching B, A, S and
 * SS fills another quarter each.
 */
export function scoreBarFill(thresholds: readonly number[], score: number): number {
  const steps = thresholds.slice(1).map((next, i) => {
    const last = thresholds[i]!;
    return Math.min(1, Math.max(0, (score - last) / (next - last)));
  });
  return steps.reduce((sum, step) => sum + step / steps.length, 0);
}

/** Reward for finishing a deal with this grade. Includes the rewards of all lower grades. */
export const rewardForGrade = (row: BargainStageRef, grade: number): string =>
  [row.reward1, row.reward2, row.reward3, row.reward4, row.reward5][grade - 1] ?? '';

interface PlayedRounds {
  readonly count: number;
  readonly addCount: number;
}

/** Number of rounds that the player has left. `count` are played, `addCount` are extra rounds. */
export const remainingRounds = (row: Pick<BargainStageRef, 'count'>, { count, addCount }: PlayedRounds): number =>
  row.count + addCount - count;
