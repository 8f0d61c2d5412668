/*
 * Lights the feature's badge while the proxy holds claimable rewards, with the info and claim
 * commands as its triggers.
 */
import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { RewardRecoveryProxy } from './RewardRecoveryProxy';

export const rewardRecoveryCtrl = badges({
  fnId: eOpenRefId.rewardRecovery,
  on: [CmdCode.RetrieveInfo, CmdCode.RetrieveGet],
  lights: { '': () => RewardRecoveryProxy.re.hasRedPoint },
});
