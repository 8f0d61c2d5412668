import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';

const MONTH = 30;
const YEAR = 365;
const MONTHS = 12;

/** Formats a price with its duration: "¥68/3个月". 0 days = permanent. */
export function formatPeriodPrice(price: string, days: number): string {
  const { p207, p208, p209, p182 } = Language;
  if (days === 0) return `${price} ${p207}`;
  const months = days / MONTH;
  const time = months < MONTHS ? `${MathUtil.toFixed(months, 2)}${p209}` : `${MathUtil.toFixed(days / YEAR, 2)}${p182}`;
  return `${price}${p208}${time}`;
}
