import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { NavigationActions } from '#framework/jump/GetWayMgr';
import { ViewMgr } from '#framework/view/ViewMgr';

/** Opens the month cards. If `args` is an array, its second value is the index of the tab to select. */
export const monthCardWays: NavigationActions = {
  [eOpenRefId.monthCard]: ({ args }) => ViewMgr.it.push('MonthCardView', Array.isArray(args) ? args[1] : undefined),
};
