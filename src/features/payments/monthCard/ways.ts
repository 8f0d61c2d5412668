import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { NavigationActions } from '#framework/jump/GetWayMgr';
import { ViewMgr } from '#framework/view/ViewMgr';

/** Callers pass their own name and the index of a tab: `['MainlineMonthCardDialog', 1]`. */
export const monthCardWays: NavigationActions = {
  [eOpenRefId.monthCard]: ({ args }) => ViewMgr.it.push('MonthCardView', Array.isArray(args) ? args[1] : undefined),
};
