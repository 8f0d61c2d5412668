import type { Clock } from '../Clock';

/** Resets the daily values in `kept` to those in `fresh` if a new day has begun. Call this before reading `kept`. */
export function resetDaily<T extends { day: number }>(
  kept: T,
  { clock }: { readonly clock: Clock },
  fresh: Partial<Omit<T, 'day'>>,
): T {
  const day = clock.dayOf();
  return kept.day === day ? kept : Object.assign(kept, fresh, { day });
}
