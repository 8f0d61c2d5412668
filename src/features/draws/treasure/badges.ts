import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { DynamicTreasureProxy, hasFreeTreasureDraw, hasTreasureReward } from './DynamicTreasureProxy';

/** Badges of the lottery wheel. `Free`: a draw is free. `Reward`: a daily reward can be claimed. */
export const dynamicTreasureCtrl = badges({
  fnId: eOpenRefId.DynamicTreasure,
  on: [DynamicActivityNames.ACTIVITY_KNOWN],
  everySecond: true,
  lights: {
    Free: () => {
      const treasure = DynamicTreasureProxy.re.records.ongoing;
      return !!treasure?.isKnown && hasFreeTreasureDraw(treasure);
    },
    Reward: () => {
      const treasure = DynamicTreasureProxy.re.records.ongoing;
      return !!treasure?.isKnown && hasTreasureReward(treasure);
    },
  },
});
