import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { Schedule } from '../../activity/ActivityRules';

/** "活动时间:12月28日-12月30日" */
export function daysOf({ openTime, closeTime }: Pick<Schedule, 'openTime' | 'closeTime'>): string {
  const { p44, p45, p46 } = Language;
  return `${p44}:${[openTime, closeTime].map((time) => TimerUtils.format(time, `MM${p45}dd${p46}`)).join('-')}`;
}
