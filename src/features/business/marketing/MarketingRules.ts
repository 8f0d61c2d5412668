import type { RowOf } from '#data/ref/table';
import type { marketingActivityOrderRef } from './tables';

export type CelebrationRow = RowOf<typeof marketingActivityOrderRef>;

/** So many marketing points make a celebration. */
export const CELEBRATION = 100;

/** What may come at a VIP level. The first row comes to everybody. */
export const rowsFor = (rows: readonly CelebrationRow[], vipLevel: number): CelebrationRow[] =>
  rows.filter(({ targetVipLevel }, i) => i === 0 || targetVipLevel <= vipLevel);

export function scoresOf({ scoreRange }: CelebrationRow): readonly [worst: number, best: number] {
  const [worst = 1, best = worst] = scoreRange.split(',').map(Number);
  return [worst, best];
}

/** What a show of this score pays, of an income a minute. */
export const payOf = (row: CelebrationRow, income: number, score: number): number =>
  (income * row.rewardMinute * score) / scoresOf(row)[0];

/** The least and the most that a celebration can bring now. */
export function estimate(
  rows: readonly CelebrationRow[],
  vipLevel: number,
  income: number,
): [least: number, most: number] {
  const [least, ...others] = rowsFor(rows, vipLevel);
  if (!least) return [0, 0];
  const minutes = [least, ...others].sort((a, b) => a.rewardMinute - b.rewardMinute);
  const [low, high] = [minutes[0]!, minutes.at(-1)!];
  return [payOf(low, income, scoresOf(low)[0]), payOf(high, income, scoresOf(high)[1])];
}
