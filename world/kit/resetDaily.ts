import type { Clock } from '../Clock';

/** What counts for a day begins anew with the next one: `fresh` says how. */
export function resetDaily<T extends { day: number }>(
  kept: T,
  { clock }: { readonly clock: Clock },
  fresh: Partial<Omit<T, 'day'>>,
): T {
  const day = clock.dayOf();
  return kept.day === day ? kept : Object.assign(kept, fresh, { day });
}
