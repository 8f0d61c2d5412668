import { TimerUtils } from '#framework/util/TimerUtils';

/** When the term began that a settlement ended: on the 1st of the month, or on the 15th of the one before. */
export function termBefore(settlement: number): number {
  const date = TimerUtils.serverDate(settlement);
  if (date.getUTCDate() === 1) date.setUTCMonth(date.getUTCMonth() - 1, 15);
  else date.setUTCDate(1);
  return settlement + date.getTime() - TimerUtils.serverDate(settlement).getTime();
}
