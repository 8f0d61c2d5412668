import { TimerUtils } from '#framework/util/TimerUtils';

/** Start of the term that ended with a settlement. Terms run from the 1st to the 15th and from the 15th to the 1st. */
export function termStart(settlement: number): number {
  const date = TimerUtils.serverDate(settlement);
  if (date.getUTCDate() === 1) date.setUTCMonth(date.getUTCMonth() - 1, 15);
  else date.setUTCDate(1);
  return settlement + date.getTime() - TimerUtils.serverDate(settlement).getTime();
}
