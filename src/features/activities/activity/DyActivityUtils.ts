import type { Node } from '#engine/Node';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdEnumActivityType } from '#protocol/net';
import { DynamicActivityProxy } from './DynamicActivityProxy';
import type { DynamicActivityVO } from './DynamicActivityVO';

type Activity = DynamicActivityVO | null;

const TOP_WITHOUT_DAYS = 120;

/** Day calculations for activities that unlock new tasks every day. Days are counted from 1. */
export const DyActivityUtils = {
  /**
   * Time at which day 1 begins: the start of the activity, or the opening of the server if that was later. For the
   * glazed pagoda (a lottery), it is always the start of the activity.
   */
  getTaskStartTime: ({ activityType, startTime }: DynamicActivityVO): number =>
    activityType === CmdEnumActivityType.GlazedPagoda ? startTime : Math.max(TimerUtils.openServerTime, startTime),

  getTaskTotalDays: (activity: Activity): number =>
    activity ? TimerUtils.calcDaysBetween(DyActivityUtils.getTaskStartTime(activity), activity.endTime) : 0,

  /**
   * Current day of an activity, counted from 1; 0 without an activity. A day begins at midnight, except in the glazed
   * pagoda (a lottery): there it begins at the hour at which the activity started.
   */
  getTaskCurrDays(activity: Activity): number {
    if (!activity) return 0;
    const start = DyActivityUtils.getTaskStartTime(activity);
    if (activity.activityType !== CmdEnumActivityType.GlazedPagoda) return TimerUtils.getStartDay(start);
    return Math.ceil((TimerUtils.serverTime - start) / TimerUtils.oneDayMilliseconds);
  },

  getCurrDaysByType: (type: CmdEnumActivityType): number =>
    DyActivityUtils.getTaskCurrDays(DynamicActivityProxy.re.getActivityVO(type)),

  isDayOpen: (day: number, type: CmdEnumActivityType): boolean => day <= DyActivityUtils.getCurrDaysByType(type),

  /** Returns the sorted days on which tasks unlock, up to the activity's end. Despite the name, resets nothing. */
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
