import { TimerUtils } from '#framework/util/TimerUtils';
import { auditionWindow, dramaWindow } from '../NewStarRules';

/** The moments of this week: when the auditions end, and until when the winners play. */
export function thisWeek() {
  const monday = TimerUtils.formatTimeWeekly(TimerUtils.serverTime);
  return { monday, audition: auditionWindow(monday), drama: dramaWindow(monday) };
}

export const daysText = (from: number, to: number): string =>
  [from, to].map((day) => TimerUtils.format(day, 'yyyy.MM.dd')).join('-');
