import type { Node } from '#engine/Node';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdEnumActivityType } from '#protocol/net';
import { DynamicActivityProxy } from './DynamicActivityProxy';
import type { DynamicActivityVO } from './DynamicActivityVO';

type Activity = DynamicActivityVO | null;

const TOP_WITHOUT_DAYS = 120;

/** Calculates the days of activities whose tasks unlock day by day. The first day is 1. */
export const DyActivityUtils = {
  /**
   * Time from which days count: the activity's start, or the server's opening if that was later. The glazed pagoda
   * starts at the same time on all servers.
   */
  getTaskStartTime: ({ activityType, startTime }: DynamicActivityVO): number =>
    activityType === CmdEnumActivityType.GlazedPagoda ? startTime : Math.max(TimerUtils.openServerTime, startTime),

  getTaskTotalDays: (activity: Activity): number =>
    activity ? TimerUtils.calcDaysBetween(DyActivityUtils.getTaskStartTime(activity), activity.endTime) : 0,

  /** Current day of an activity. Days begin at midnight, those of the glazed pagoda at the hour at which it started. */
  getTaskCurrDays(activity: Activity): number {
    if (!activity) return 0;
    const start = DyActivityUtils.getTaskStartTime(activity);
    if (activity.activityType !== CmdEnumActivityType.GlazedPagoda) return TimerUtils.getStartDay(start);
    return Math.ceil((TimerUtils.serverTime - start) / TimerUtils.oneDayMilliseconds);
  },

  getCurrDaysByType: (type: CmdEnumActivityType): number =>
    DyActivityUtils.getTaskCurrDays(DynamicActivityProxy.re.getActivityVO(type)),

  isDayOpen: (day: number, type: CmdEnumActivityType): boolean => day <= DyActivityUtils.getCurrDaysByType(type),

  /** Days that have rows, in ascending order, up to the last day of the activity. */
  resetActivityDays(rows: readonly { readonly days: number }[] | undefined, type: CmdEnumActivityType): number[] {
    const total = DyActivityUtils.getTaskTotalDays(DynamicActivityProxy.re.getActivityVO(type));
    return [...new Set((rows ?? []).map(({ days }) => days))].filter((day) => day <= total).sort((a, b) => a - b);
  },

  /** Hides the day selection and moves the content up if there is only one day. */
  hideTaskDaysIfOnlyDay(days: Node, content: Node, count: number): void {
    if (count > 1) return;
    days.visible = false;
    content.top = TOP_WITHOUT_DAYS;
  },
};
