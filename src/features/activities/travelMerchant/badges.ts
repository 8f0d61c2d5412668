import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { TravelMerchantProxy } from './TravelMerchantProxy';

const { TravelMerchantGiftInfo, TravelMerchantGiftBuy, TravelMerchantGiftBuyBc } = CmdCode;

/** Badge of the travelling merchant. Lit while packs are available and the player hasn't opened the view yet. */
export const limitCaravanCtrl = badges({
  fnId: eOpenRefId.limitCaravan,
  on: [
    TravelMerchantGiftInfo,
    TravelMerchantGiftBuy,
    TravelMerchantGiftBuyBc,
    'ACTIVITY_ALL_REFRESH',
    'ACTIVITY_BEGIN',
    'ACTIVITY_KNOWN',
    'ACTIVITY_REMOVE',
  ],
  lights: { '': () => TravelMerchantProxy.re.hasLimitCaravanRP() },
});
