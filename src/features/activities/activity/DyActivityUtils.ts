import type { Node } from '#engine/Node';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdEnumActivityType } from '#protocol/net';
import { DynamicActivityProxy } from './DynamicActivityProxy';
import type { DynamicActivityVO } from './DynamicActivityVO';

type Activity = DynamicActivityVO | null;

const TOP_WITHOUT_DAYS = 120;

/** The days of an activity, counted from 1. */
export const DyActivityUtils = {
  /** Whoever plays on a younger server begins with it, but for the pagoda: all climb that at the same time. */
  getTaskStartTime: ({ activityType, startTime }: DynamicActivityVO): number =>
    activityType === CmdEnumActivityType.GlazedPagoda ? startTime : Math.max(TimerUtils.openServerTime, startTime),

  getTaskTotalDays: (activity: Activity): number =>
    activity ? TimerUtils.calcDaysBetween(DyActivityUtils.getTaskStartTime(activity), activity.endTime) : 0,

  /** Days change at midnight; those of the pagoda at the hour at which it opened. */
  getTaskCurrDays(activity: Activity): number {
    if (!activity) return 0;
    const start = DyActivityUtils.getTaskStartTime(activity);
    if (activity.activityType !== CmdEnumActivityType.GlazedPagoda) return TimerUtils.getStartDay(start);
    return Math.ceil((TimerUtils.serverTime - start) / TimerUtils.oneDayMilliseconds);
  },

  getCurrDaysByType: (type: CmdEnumActivityType): number =>
    DyActivityUtils.getTaskCurrDays(DynamicActivityProxy.re.getActivityVO(type)),

  isDayOpen: (day: number, type: CmdEnumActivityType): boolean => day <= DyActivityUtils.getCurrDaysByType(type),

  /** The days for which there are rows. */
  resetActivityDays(rows: readonly { readonly days: number }[] | undefined, type: CmdEnumActivityType): number[] {
    const total = DyActivityUtils.getTaskTotalDays(DynamicActivityProxy.re.getActivityVO(type));
    return [...new Set((rows ?? []).map(({ days }) => days))].filter((day) => day <= total).sort((a, b) => a - b);
  },

  /** A single day needs no strip to choose from. */
  hideTaskDaysIfOnlyDay(days: Node, content: Node, count: number): void {
    if (count > 1) return;
    days.visible = false;
    content.top = TOP_WITHOUT_DAYS;
  },
};
