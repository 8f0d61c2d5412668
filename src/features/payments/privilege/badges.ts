import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { PrivilegeProxy } from './PrivilegeProxy';

/** Badge of the privileges. Lit while a daily gift can be claimed. */
export const privilegeWeeklyCardCtrl = badges({
  fnId: eOpenRefId.privilegeWeeklyCard,
  on: [CmdCode.SystemPrivilegeInfo, CmdCode.SystemPrivilegeBuyBc, CmdCode.SystemPrivilegeDailyReward],
  // The gift expires with the privilege, without an event.
  everySecond: true,
  lights: { privilegeWeeklyCard: () => PrivilegeProxy.re.hasReward },
});
