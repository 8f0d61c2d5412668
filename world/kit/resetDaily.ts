import type { Clock } from '../Clock';

/** Resets the daily part of a state to `fresh` if another day has begun. Call it before reading the state. */
export function resetDaily<T extends { day: number }>(
  kept: T,
  { clock }: { readonly clock: Clock },
  fresh: Partial<Omit<T, 'day'>>,
): T {
  const day = clock.dayOf();
  return kept.day === day ? kept : Object.assign(kept, fresh, { day });
}
