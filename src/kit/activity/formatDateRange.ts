import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';

/** Formats "12月28日-12月30日". If the end is midnight, the range ends on the day before, the last playable one. */
export const formatDateRange = (start: number, end: number, joint = '-', pattern: string = Language.m85): string =>
  TimerUtils.period(start, end - 1, pattern, joint);
