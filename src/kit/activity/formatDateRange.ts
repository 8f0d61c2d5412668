import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';

/** "12月28日-12月30日", with the last day on which one can play: what closes at midnight ends on the day before. */
export const formatDateRange = (start: number, end: number, joint = '-', pattern: string = Language.m85): string =>
  TimerUtils.period(start, end - 1, pattern, joint);
