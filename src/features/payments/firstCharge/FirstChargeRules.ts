import { eReceiveStatus } from '#framework/enums/views';

/** Tiers of the first purchases, named after the total payment in yuan. The values are the ids of their table rows. */
export enum eFirstType {
  six = 1,
  eighteen = 2,
}

export const REQUIRED_PAYMENTS: Readonly<Record<eFirstType, number>> = {
  [eFirstType.six]: 6,
  [eFirstType.eighteen]: 18,
};

interface Tier {
  readonly status: eReceiveStatus;
  readonly receivedDays: readonly number[];
}

/** State of a day's reward. Day 1 is the day of the purchase. `today` is the current day, or 0 before the purchase. */
export function dayRewardStatus({ status, receivedDays }: Tier, day: number, today: number): eReceiveStatus {
  if (day === 1) return status;
  if (today > 0 && receivedDays.includes(day)) return eReceiveStatus.isReceive;
  const isDue = today >= day && status !== eReceiveStatus.notReceive;
  return isDue ? eReceiveStatus.canReceive : eReceiveStatus.notReceive;
}
