interface LoginDay {
  readonly days: number;
  readonly takeReward: boolean;
}

/** State of the gift for logging in on `day`. The player can still buy a 'missed' gift. */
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
