import { kitHooks } from '#kit/hooks';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { privilegeWeeklyCardCtrl } from './badges';
import { PrivilegeProxy } from './PrivilegeProxy';
import { isPermanentPrivilege } from './PrivilegeRules';

/** Privileges for sale: advantages in a game feature, for some days or forever. */
export const privilegeFeature: Feature = {
  proxies: [PrivilegeProxy],
  badges: [privilegeWeeklyCardCtrl],
  login: { [CmdCode.SystemPrivilegeInfo]: { send: () => PrivilegeProxy.re.sendSystemPrivilegeInfo() } },
  after: {
    [CmdCode.SystemPrivilegeBuyBc]: showAnswerReward,
    [CmdCode.SystemPrivilegeDailyReward]: showAnswerReward,
  },
  plug() {
    kitHooks.privilegeEnd = (type) => {
      const own = PrivilegeProxy.re.getInfo(type);
      if (!own) return null;
      return isPermanentPrivilege(own) ? Number.POSITIVE_INFINITY : own.expireTime;
    };
  },
};
