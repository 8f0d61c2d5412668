import { TimerUtils } from '#framework/util/TimerUtils';

/** Returns the start of the term that ended at `settlement`. Terms begin on the 1st and 15th of each month. */
export function termStart(settlement: number): number {
  const date = TimerUtils.serverDate(settlement);
  if (date.getUTCDate() === 1) date.setUTCMonth(date.getUTCMonth() - 1, 15);
  else date.setUTCDate(1);
  return settlement + date.getTime() - TimerUtils.serverDate(settlement).getTime();
}
