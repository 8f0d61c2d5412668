import type { Clock } from '../Clock';

/**
 * Resets the fields in `fresh` if `kept` is from an earlier day. Call this before reading a state that contains daily
 * values.
 */
export function resetDaily<T extends { day: number }>(
  kept: T,
  { clock }: { readonly clock: Clock },
  fresh: Partial<Omit<T, 'day'>>,
): T {
  const day = clock.dayOf();
  return kept.day === day ? kept : Object.assign(kept, fresh, { day });
}
