import { badges } from '#data/redpoint/badges';
import { EFnId } from '#framework/enums/EFnId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { CmdCode } from '#protocol/codes';
import { DyLimitBuyGiftProxy } from './DyLimitBuyGiftProxy';

/** By activity: something is free, or the reward of a day waits. They hang below what is sold for real money. */
export const dyLimitBuyGiftCtrl = badges({
  fnId: EFnId.dyLimitBuyGift,
  within: EFnId.diamondsRecharge,
  // Some gifts are for VIPs.
  on: [DynamicActivityNames.ACTIVITY_KNOWN, DynamicActivityNames.ACTIVITY_REWARDING, CmdCode.PlayerBc],
  lights: {
    '': () => DyLimitBuyGiftProxy.re.records.lights((one) => one.hasRedPoint()),
  },
});
