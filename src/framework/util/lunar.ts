/**
 * Formatter for lunar dates. Created at first use, because this takes as long as loading all other modules at start-up.
 */
let calendar: Intl.DateTimeFormat | null = null;
const DIGITS = ['十', '一', '二', '三', '四', '五', '六', '七', '八', '九'];
const whole: Readonly<Record<number, string>> = { 10: '初十', 20: '二十', 30: '三十' };

/** Formats month and day of the lunar calendar, such as "正月" and "初一". Reads the date in UTC. */
export function lunarDate(date: Date): { monthCn: string; dayCn: string } {
  calendar ??= new Intl.DateTimeFormat('zh-CN-u-ca-chinese', { month: 'long', day: 'numeric', timeZone: 'UTC' });
  const parts = calendar.formatToParts(date);
  const part = (type: string): string => parts.find((p) => p.type === type)?.value ?? '';
  const day = Number(part('day'));
  const dayCn = whole[day] ?? `${['初', '十', '廿'][Math.floor(day / 10)]}${DIGITS[day % 10]}`;
  return { monthCn: part('month'), dayCn };
}
