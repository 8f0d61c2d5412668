import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { NavigationActions } from '#framework/jump/GetWayMgr';
import { ViewMgr } from '#framework/view/ViewMgr';

/**
 * Opens the month cards. Callers can pass their own name and the index of the tab to select:
 * `['MainlineMonthCardDialog', 1]`.
 */
export const monthCardWays: NavigationActions = {
  [eOpenRefId.monthCard]: ({ args }) => ViewMgr.it.push('MonthCardView', Array.isArray(args) ? args[1] : undefined),
};
