import { weekStart } from '#framework/time/week';
import { auditionPeriod, dramaPeriod } from '../NewStarRules';

/** Returns the start of the current week, and the start and end times of its auditions and its play. */
export function newStarSchedule() {
  const monday = weekStart();
  return { monday, audition: auditionPeriod(monday), drama: dramaPeriod(monday) };
}
