import { Day } from '#framework/constants';

interface Days {
  readonly days: number;
}

/** When the price comes back. The purchase is known by the midnight before it. */
export const returnTime = ({ days }: Days, purchaseDay: number): number => purchaseDay + (days - 1) * Day;

/** The days whose reward has come, the last one being today. */
export function openDays({ days }: Days, purchaseDay: number, now: number): number[] {
  const passed = Math.floor((now - purchaseDay) / Day);
  return Array.from({ length: Math.min(days, passed + 1) }, (_, i) => i + 1);
}
