import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { DyFirstChargeProxy } from './DyFirstChargeProxy';
import { eFirstType } from './FirstChargeRules';

const { DynamicFirstChargeInfoList, DynamicFirstChargeReward, DynamicFirstChargeActiveBc } = CmdCode;

/** Badges of the activities that reward first payments, lit while a reward can be claimed. */
export const dyFirstChargeCtrl = badges({
  fnId: eOpenRefId.dyFirstCharge,
  on: [DynamicFirstChargeInfoList, DynamicFirstChargeReward, DynamicFirstChargeActiveBc, 'ACTIVITY_KNOWN'],
  lights: {
    '': () =>
      DyFirstChargeProxy.re.activityMap.lights((record) =>
        [eFirstType.six, eFirstType.eighteen].some(record.isHaveFirstChargeReward),
      ),
  },
});
