import { eReceiveStatus } from '#framework/enums/views';

/** Reward tiers for first payments: a total of 6 or 18 yuan. The values are the `refId` in `firstChargeRef`. */
export enum eFirstType {
  six = 1,
  eighteen = 2,
}

/** Total that the player must pay to reach each reward tier, in yuan. */
export const REQUIRED_PAYMENTS: Readonly<Record<eFirstType, number>> = {
  [eFirstType.six]: 6,
  [eFirstType.eighteen]: 18,
};

interface Tier {
  readonly status: eReceiveStatus;
  readonly receivedDays: readonly number[];
}

/** Status of the reward for a day. Day 1 is the day of the payment; `today` is 0 before the payment. */
export function dayRewardStatus({ status, receivedDays }: Tier, day: number, today: number): eReceiveStatus {
  if (day === 1) return status;
  if (today > 0 && receivedDays.includes(day)) return eReceiveStatus.isReceive;
  const isDue = today >= day && status !== eReceiveStatus.notReceive;
  return isDue ? eReceiveStatus.canReceive : eReceiveStatus.notReceive;
}
