import { Day } from '#framework/constants';
import { TimerUtils } from '#framework/util/TimerUtils';

const WEEK = 7 * Day;

/** The list begins anew on Monday. */
export const weekStart = (): number => TimerUtils.formatTimeWeekly(TimerUtils.serverTime);
export const weekEnd = (): number => weekStart() + WEEK;

/** The days of the last week: "2026-06-01-2026-06-07". */
export const lastWeek = (): string =>
  [weekStart() - WEEK, weekStart() - 1].map((time) => TimerUtils.format(time, 'yyyy-MM-dd')).join('-');
