import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Ways } from '#framework/jump/GetWayMgr';
import { ViewMgr } from '#framework/view/ViewMgr';

/** Who sends her there says from where, and which tab she means: `['MainlineMonthCardDialog', 1]`. */
export const monthCardWays: Ways = {
  [eOpenRefId.monthCard]: ({ args }) => ViewMgr.it.push('MonthCardView', Array.isArray(args) ? args[1] : undefined),
};
