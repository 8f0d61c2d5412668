import { Day } from '#framework/constants';
import { TimerUtils } from '#framework/util/TimerUtils';
import { HolidayRefMgr } from './tables/CommonRefs';

/** Whether today is a holiday of this type, or at most `daysBefore` days before or `daysAfter` days after one. */
export function isHoliday(type: number, [daysBefore, daysAfter]: readonly [number, number] = [0, 0]): boolean {
  const today = TimerUtils.getNowZeroPoint();
  return (HolidayRefMgr.it.getHolidayRefsByType(type) ?? []).some(({ date }) => {
    // `date` is a number such as 20260210.
    const day = TimerUtils.getTimeByStr2(String(date).replace(/(..)(..)$/, '/$1/$2'));
    return today >= day - daysBefore * Day && today <= day + daysAfter * Day;
  });
}
