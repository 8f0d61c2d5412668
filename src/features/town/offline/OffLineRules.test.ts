import { expect, it } from 'vitest';
import { Day, Hour, Minute } from '#framework/constants';
import { paidOfflineHours, paidOfflineMinutes } from './OffLineRules';

const EIGHT_HOURS = 28_800;

it.each([
  ['ninety minutes', 90 * Minute, 90, 1.5],
  ['a moment less', 90 * Minute - 1, 89, 1.4],
  ['two hours and three minutes', 2 * Hour + 3 * Minute, 123, 2],
  ['longer than is paid', 3 * Day, 480, 8],
  ['no time, by a clock that was set back', -Minute, 0, 0],
])('calculates the paid time away: %s', (_, away, minutes, hours) => {
  expect([paidOfflineMinutes(away, EIGHT_HOURS), paidOfflineHours(away, EIGHT_HOURS)]).toEqual([minutes, hours]);
});
