import { Day } from '#framework/constants';

interface Days {
  readonly days: number;
}

/** Time at which the price of a pack is refunded. `purchaseDay` is the midnight before the purchase. */
export const refundTime = ({ days }: Days, purchaseDay: number): number => purchaseDay + (days - 1) * Day;

/** Numbers of the days whose daily reward is available by now, claimed or not. Day 1 is the day of purchase. */
export function dueRewardDays({ days }: Days, purchaseDay: number, now: number): number[] {
  const passed = Math.floor((now - purchaseDay) / Day);
  return Array.from({ length: Math.min(days, passed + 1) }, (_, i) => i + 1);
}
