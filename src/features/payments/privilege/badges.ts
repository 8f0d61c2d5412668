import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { PrivilegeProxy } from './PrivilegeProxy';

/** Badge of the list of privileges (not of the weekly card), lit while a daily gift can be claimed. */
export const privilegeWeeklyCardCtrl = badges({
  fnId: eOpenRefId.privilegeWeeklyCard,
  on: [CmdCode.SystemPrivilegeInfo, CmdCode.SystemPrivilegeBuyBc, CmdCode.SystemPrivilegeDailyReward],
  // Check every second, so that the badge disappears when a privilege and its daily gift expire.
  everySecond: true,
  lights: { privilegeWeeklyCard: () => PrivilegeProxy.re.hasReward },
});
