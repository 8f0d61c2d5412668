import { Day } from '../constants';
import { TimerUtils } from '../util/TimerUtils';

const WEEK = 7 * Day;

/** Weeks begin on Monday. */
export const weekStart = (): number => TimerUtils.formatTimeWeekly(TimerUtils.serverTime);
export const weekEnd = (): number => weekStart() + WEEK;

/** The first and the last day of the week before: "2026-06-01-2026-06-07". */
export const lastWeek = (pattern = 'yyyy-MM-dd'): string =>
  TimerUtils.period(weekStart() - WEEK, weekStart() - 1, pattern);
