import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { PrivilegeProxy } from './PrivilegeProxy';

/** Today's gift of a privilege waits. */
export const privilegeWeeklyCardCtrl = badges({
  fnId: eOpenRefId.privilegeWeeklyCard,
  on: [CmdCode.SystemPrivilegeInfo, CmdCode.SystemPrivilegeBuyBc, CmdCode.SystemPrivilegeDailyReward],
  // One that runs out takes its gift along.
  everySecond: true,
  lights: { privilegeWeeklyCard: () => PrivilegeProxy.re.hasReward },
});
