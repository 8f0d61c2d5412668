import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { BanquetProxy } from './BanquetProxy';

/** Badge of the banquet. Lit while the player can ask a contest winner for advice. */
export const banquetBadges = badges({
  fnId: eOpenRefId.dyRankActivity,
  // A path below the contests' badge would also mark the tab with the contests.
  below: () => 'viewBanquetTab',
  on: [CmdCode.DynamicBanquetInfo, CmdCode.DynamicBanquetTakeReward],
  // No message announces the end of the banquet, so the time has to be checked.
  everySecond: true,
  lights: { '': () => !BanquetProxy.re.isBanquetDisappear() && BanquetProxy.re.index === 0 },
});
