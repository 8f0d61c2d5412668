import { Day } from '#framework/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import { HolidayRefMgr } from './tables/CommonRefs';

/** Whether the server's calendar shows a holiday of that kind today, or one is at most so many days ahead or past. */
export function isHoliday(type: number, [daysBefore, daysAfter]: readonly [number, number] = [0, 0]): boolean {
  const today = TimerUtils.getNowZeroPoint();
  return (HolidayRefMgr.it.getHolidayRefsByType(type) ?? []).some(({ date }) => {
    // Written as 20260210.
    const day = TimerUtils.getTimeByStr2(String(date).replace(/(..)(..)$/, '/$1/$2'));
    return today >= day - daysBefore * Day && today <= day + daysAfter * Day;
  });
}
