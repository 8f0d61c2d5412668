import { Day } from '#framework/constants';

interface Days {
  readonly days: number;
}

/** Time at which the price is refunded. `purchaseDay` is the midnight before the purchase. */
export const refundTime = ({ days }: Days, purchaseDay: number): number => purchaseDay + (days - 1) * Day;

/** Days whose daily reward is available, from 1 up to the current day. */
export function dueRewardDays({ days }: Days, purchaseDay: number, now: number): number[] {
  const passed = Math.floor((now - purchaseDay) / Day);
  return Array.from({ length: Math.min(days, passed + 1) }, (_, i) => i + 1);
}
