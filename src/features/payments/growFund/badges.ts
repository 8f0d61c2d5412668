import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { GrowFundProxy } from './GrowFundProxy';

const { DynamicGrowFundInfo, DynamicGrowFundBuy, DynamicGrowFundBuyBc, DynamicGrowFundProgressUpdateBc } = CmdCode;
const { DynamicGrowFundReward, DynamicGrowFundOnceReward, LevelUpBc } = CmdCode;

/** Badges of the growth funds and their pages, lit while a reward can be claimed. */
export const growFundCtrl = badges({
  fnId: eOpenRefId.growFund,
  on: [
    DynamicGrowFundInfo,
    DynamicGrowFundBuy,
    DynamicGrowFundBuyBc,
    DynamicGrowFundProgressUpdateBc,
    DynamicGrowFundReward,
    DynamicGrowFundOnceReward,
    LevelUpBc,
  ],
  lights: { '': () => GrowFundProxy.re.calls },
});
