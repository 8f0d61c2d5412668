import { weekStart } from '#framework/time/week';
import { auditionWindow, dramaWindow } from '../NewStarRules';

/** Start of the current week, and the times of its auditions and of its play. */
export function thisWeek() {
  const monday = weekStart();
  return { monday, audition: auditionWindow(monday), drama: dramaWindow(monday) };
}
