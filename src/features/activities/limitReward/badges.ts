import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { CmdCode } from '#protocol/codes';
import { DyLimitTimeActivityProxy } from './DyLimitTimeActivityProxy';

const { ACTIVITY_KNOWN, ACTIVITY_REMOVE, ACTIVITY_REWARDING } = DynamicActivityNames;
const { DyLimitRewardActivityInfo, DyLimitRewardActivityReward, DyLimitRewardActivityUpdateBc } = CmdCode;

/** Badge of the limited-time activities that reward progress. Lit while a reward can be claimed. */
export const limitActivityCtrl = badges({
  fnId: eOpenRefId.limitActivity,
  within: eOpenRefId.welfare,
  on: [
    DyLimitRewardActivityInfo,
    DyLimitRewardActivityReward,
    DyLimitRewardActivityUpdateBc,
    ACTIVITY_REMOVE,
    ACTIVITY_KNOWN,
    ACTIVITY_REWARDING,
  ],
  lights: {
    '': () => {
      const { re } = DyLimitTimeActivityProxy;
      return re.checkIsShowUI() && re.getDyLimitTimeActivityVO().some(({ hasReward }) => hasReward);
    },
  },
});
