import { Language } from '#framework/Language';

const MONTH = 30;
const YEAR = 365;
const MONTHS = 12;

/** "¥68/3个月"; a time of 0 is for ever. */
export function periodPrice(price: string, days: number): string {
  const { p207, p208, p209, p182 } = Language;
  if (days === 0) return `${price} ${p207}`;
  const months = days / MONTH;
  return months < MONTHS ? `${price}${p208}${months}${p209}` : `${price}${p208}${days / YEAR}${p182}`;
}
