import { Day } from '../constants';
import { TimerUtils } from '../util/TimerUtils';

const WEEK = 7 * Day;

/** Monday, 0:00 server time, of the current week. */
export const weekStart = (): number => TimerUtils.formatTimeWeekly(TimerUtils.serverTime);
/** Next Monday, 0:00 server time: the end of the current week. */
export const weekEnd = (): number => weekStart() + WEEK;

/** First and last day of last week, for example "2026-06-01-2026-06-07". */
export const lastWeek = (pattern = 'yyyy-MM-dd'): string =>
  TimerUtils.period(weekStart() - WEEK, weekStart() - 1, pattern);
