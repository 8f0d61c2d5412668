import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { CmdCode } from '#protocol/codes';
import { DyLimitTimeActivityProxy } from './DyLimitTimeActivityProxy';

const { DyLimitRewardActivityInfo, DyLimitRewardActivityReward, DyLimitRewardActivityUpdateBc } = CmdCode;

/** Something was reached and not claimed. */
export const limitActivityCtrl = badges({
  fnId: eOpenRefId.limitActivity,
  on: [
    DyLimitRewardActivityInfo,
    DyLimitRewardActivityReward,
    DyLimitRewardActivityUpdateBc,
    DynamicActivityNames.ACTIVITY_REMOVE,
  ],
  lights: { '': () => DyLimitTimeActivityProxy.re.getDyLimitTimeActivityVO().some(({ hasReward }) => hasReward) },
});
