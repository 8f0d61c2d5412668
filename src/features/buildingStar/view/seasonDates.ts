/*
 * Writes two times as a range of days joined by a hyphen.
 */
import { TimerUtils } from '#framework/util/TimerUtils';

const DAY = 'yyyy.MM.dd';

/** "2026.12.24-2027.01.05" */
export const seasonDates = (from: number, to: number): string =>
  `${TimerUtils.format(from, DAY)}-${TimerUtils.format(to, DAY)}`;
