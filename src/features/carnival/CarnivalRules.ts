import type { RowOf } from '#data/ref/table';
import type { sevenHappyRef } from './tables';

/** What client and world agree on about the rewards for what was paid on a day of the carnival. */

export type CarnivalCharge = RowOf<typeof sevenHappyRef>;

/** How requests name one. */
export const chargeKey = ({ days, targetCharge }: Pick<CarnivalCharge, 'days' | 'targetCharge'>): string =>
  `${days}_${targetCharge}`;

interface Charged {
  /** The day that the carnival has reached. */
  readonly today: number;
  /** What she paid on the reward's own day. */
  readonly paid: number;
  readonly taken: readonly string[];
}

/** Of a day that has passed, what was reached can still be claimed; the rest is missed. */
export function chargeState(
  row: CarnivalCharge,
  { today, paid, taken }: Charged,
): 'ready' | 'open' | 'done' | 'missed' {
  if (taken.includes(chargeKey(row))) return 'done';
  if (row.days < today && paid < row.targetCharge) return 'missed';
  return row.days <= today && paid >= row.targetCharge ? 'ready' : 'open';
}
