import { expect, it } from 'vitest';
import { Day, Hour, Minute } from '#framework/constants';
import { paidOfflineHours, paidOfflineMinutes } from './OffLineRules';

const EIGHT_HOURS = 28_800;

it.each([
  ['90 minutes offline', 90 * Minute, 90, 1.5],
  ['1 millisecond less than 90 minutes', 90 * Minute - 1, 89, 1.4],
  ['2 hours and 3 minutes offline', 2 * Hour + 3 * Minute, 123, 2],
  ['3 days offline, with a maximum of 8 hours', 3 * Day, 480, 8],
  ['no time if the clock was set back', -Minute, 0, 0],
])('calculates for how long the player is paid while offline: %s', (_, away, minutes, hours) => {
  expect([paidOfflineMinutes(away, EIGHT_HOURS), paidOfflineHours(away, EIGHT_HOURS)]).toEqual([minutes, hours]);
});
