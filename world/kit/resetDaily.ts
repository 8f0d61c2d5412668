import type { Clock } from '../Clock';

/**
 * Sets the daily values in `kept` back to those in `fresh` if a new day has begun. Call this before reading a state
 * that contains daily values.
 */
export function resetDaily<T extends { day: number }>(
  kept: T,
  { clock }: { readonly clock: Clock },
  fresh: Partial<Omit<T, 'day'>>,
): T {
  const day = clock.dayOf();
  return kept.day === day ? kept : Object.assign(kept, fresh, { day });
}
