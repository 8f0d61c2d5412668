import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { PrivilegeProxy } from './PrivilegeProxy';

/** Badge of the list of privileges (not of the weekly card), lit while a daily gift can be claimed. */
export const privilegeWeeklyCardCtrl = badges({
  fnId: eOpenRefId.privilegeWeeklyCard,
  on: [CmdCode.SystemPrivilegeInfo, CmdCode.SystemPrivilegeBuyBc, CmdCode.SystemPrivilegeDailyReward],
  // Check every second, because there is no event when a privilege expires together with its gift.
  everySecond: true,
  lights: { privilegeWeeklyCard: () => PrivilegeProxy.re.hasReward },
});
