import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';

/** Formats a date range as "12月28日-12月30日". A range that ends at midnight shows the day before as its last day. */
export const formatDateRange = (start: number, end: number, joint = '-', pattern: string = Language.m85): string =>
  TimerUtils.period(start, end - 1, pattern, joint);
