import { eReceiveStatus } from '#framework/enums/views';

/** What client and world agree on about first purchases. */

/** By what has been paid: their rows have these ids. */
export enum eFirstType {
  six = 1,
  eighteen = 2,
}

export const PAID_FOR: Readonly<Record<eFirstType, number>> = { [eFirstType.six]: 6, [eFirstType.eighteen]: 18 };

interface Tier {
  readonly status: eReceiveStatus;
  readonly receivedDays: readonly number[];
}

/** Whether the reward of a day can be claimed. `today` counts from the purchase, which was made on day 1; 0 before. */
export function stateOn({ status, receivedDays }: Tier, day: number, today: number): eReceiveStatus {
  if (day === 1) return status;
  if (today > 0 && receivedDays.includes(day)) return eReceiveStatus.isReceive;
  const isDue = today >= day && status !== eReceiveStatus.notReceive;
  return isDue ? eReceiveStatus.canReceive : eReceiveStatus.notReceive;
}
