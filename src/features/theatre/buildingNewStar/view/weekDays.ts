import { weekStart } from '#framework/time/week';
import { auditionWindow, dramaWindow } from '../NewStarRules';

/** The moments of this week: when the auditions end, and until when the winners play. */
export function thisWeek() {
  const monday = weekStart();
  return { monday, audition: auditionWindow(monday), drama: dramaWindow(monday) };
}
