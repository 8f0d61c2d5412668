import { badges } from '#data/redpoint/badges';
import { EFnId } from '#framework/enums/EFnId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { CmdCode } from '#protocol/codes';
import { DyLimitBuyGiftProxy } from './DyLimitBuyGiftProxy';

/**
 * Badges of packs with a purchase limit, shown while the player can claim a free pack or a daily reward. Also lights
 * the badge of the recharge view.
 */
export const dyLimitBuyGiftCtrl = badges({
  fnId: EFnId.dyLimitBuyGift,
  within: EFnId.diamondsRecharge,
  // `PlayerBc` reports a new VIP level, which some gifts require.
  on: [DynamicActivityNames.ACTIVITY_KNOWN, DynamicActivityNames.ACTIVITY_REWARDING, CmdCode.PlayerBc],
  lights: {
    '': () => DyLimitBuyGiftProxy.re.records.lights((one) => one.hasRedPoint()),
  },
});
