/** What client and world agree on about the double seventh festival. */

interface Visit {
  readonly days: number;
  readonly takeReward: boolean;
}

/** The gift of a day. One that she missed can be bought. */
export function giftState(day: number, today: number, visits: readonly Visit[]): 'later' | 'done' | 'ready' | 'missed' {
  if (day > today) return 'later';
  const visit = visits.find(({ days }) => days === day);
  if (!visit) return 'missed';
  return visit.takeReward ? 'done' : 'ready';
}
