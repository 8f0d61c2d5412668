import type { RowOf } from '#data/ref/table';
import type { marketingActivityOrderRef } from './tables';

export type CelebrationRow = RowOf<typeof marketingActivityOrderRef>;

/** Price of a celebration in marketing points. */
export const CELEBRATION_COST = 100;

/** Celebrations available to players of this VIP level. The first row is always included. */
export const availableCelebrations = (rows: readonly CelebrationRow[], vipLevel: number): CelebrationRow[] =>
  rows.filter(({ targetVipLevel }, i) => i === 0 || targetVipLevel <= vipLevel);

/** Lowest and highest score that a celebration can reach. Its pay is proportional to the score. */
export function scoreRangeOf({ scoreRange }: CelebrationRow): readonly [worst: number, best: number] {
  const [worst = 1, best = worst] = scoreRange.split(',').map(Number);
  return [worst, best];
}

/** Money that a celebration pays for its random `score`. `income` is the money per minute from all shops. */
export const celebrationPay = (row: CelebrationRow, income: number, score: number): number =>
  (income * row.rewardMinute * score) / scoreRangeOf(row)[0];

/** Lowest and highest amount of money that a celebration can pay at this VIP level and income. */
export function celebrationPayRange(
  rows: readonly CelebrationRow[],
  vipLevel: number,
  income: number,
): [least: number, most: number] {
  const [least, ...others] = availableCelebrations(rows, vipLevel);
  if (!least) return [0, 0];
  const minutes = [least, ...others].sort((a, b) => a.rewardMinute - b.rewardMinute);
  const [low, high] = [minutes[0]!, minutes.at(-1)!];
  return [celebrationPay(low, income, scoreRangeOf(low)[0]), celebrationPay(high, income, scoreRangeOf(high)[1])];
}
