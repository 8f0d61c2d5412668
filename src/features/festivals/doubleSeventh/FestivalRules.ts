interface LoginDay {
  readonly days: number;
  readonly takeReward: boolean;
}

/** State of the gift for a day's login. A missed gift can still be bought. */
export function loginGiftState(
  day: number,
  today: number,
  visits: readonly LoginDay[],
): 'later' | 'done' | 'ready' | 'missed' {
  if (day > today) return 'later';
  const visit = visits.find(({ days }) => days === day);
  if (!visit) return 'missed';
  return visit.takeReward ? 'done' : 'ready';
}
