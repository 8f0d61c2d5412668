import { Day } from '#framework/constants';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';

const SUNDAY = 7;

/** Places count until Monday begins. */
export function leftOfWeek(): { readonly end: number; readonly text: string } {
  const end = TimerUtils.formatTimeWeekly(TimerUtils.serverTime, SUNDAY) + Day;
  return { end, text: TimerUtils.leftTime(end - TimerUtils.serverTime, `d${Language.xf08}hh:mm:ss`) };
}
