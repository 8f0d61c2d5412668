import type { RowOf } from '#data/ref/table';
import type { bargainScoreRef, bargainStageRef } from './tables';

export type BargainStageRef = RowOf<typeof bargainStageRef>;
export type BargainScoreRef = RowOf<typeof bargainScoreRef>;

/** What the best deals are graded. */
export const SS = 5;
/** From here on the next deal opens. */
export const S = 4;

/** The lowest scores of C, B, A, S and SS. */
export const thresholdsOf = (row: BargainScoreRef): number[] =>
  [row.scoreRange1, row.scoreRange2, row.scoreRange3, row.scoreRange4, row.scoreRange5].map((range) =>
    Number.parseInt(range, 10),
  );

/** 1 to 5; 0 for a score that is below all grades. */
export const gradeAt = (thresholds: readonly number[], score: number): number =>
  thresholds.filter((least) => score >= least).length;

/** How far a score is on the way from C to SS, from 0 to 1: each grade takes a quarter of it. */
export function fillAt(thresholds: readonly number[], score: number): number {
  const steps = thresholds.slice(1).map((next, i) => {
    const last = thresholds[i]!;
    return Math.min(1, Math.max(0, (score - last) / (next - last)));
  });
  return steps.reduce((sum, step) => sum + step / steps.length, 0);
}

/** What a grade brings: it holds the rewards of all lower ones. */
export const rewardOf = (row: BargainStageRef, grade: number): string =>
  [row.reward1, row.reward2, row.reward3, row.reward4, row.reward5][grade - 1] ?? '';

interface Talk {
  readonly count: number;
  readonly addCount: number;
}

export const roundsLeft = (row: Pick<BargainStageRef, 'count'>, { count, addCount }: Talk): number =>
  row.count + addCount - count;
