import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { whenOnStreet } from '#platform/notice/whenOnStreet';
import { CmdCode } from '#protocol/codes';
import { limitCaravanCtrl } from './badges';
import { TravelMerchantProxy } from './TravelMerchantProxy';

/** Opens the merchant's view, but only if the player can still buy something. */
function showLimitCaravanGift(): void {
  if (OpenMgr.checkOpenId(eOpenRefId.limitCaravan) && TravelMerchantProxy.re.hasLimitCaravanGift())
    ViewMgr.it.push('LimitCaravanView');
}

/** Packs of the travelling merchant, who visits for a few days and sells different ones each day. */
export const travelMerchantFeature: Feature = {
  proxies: [TravelMerchantProxy],
  ways: { [eOpenRefId.limitCaravan]: 'LimitCaravanView' },
  badges: [limitCaravanCtrl],
  login: {
    [CmdCode.TravelMerchantGiftInfo]: { send: () => TravelMerchantProxy.re.sendTravelMerchantGiftInfoInfo() },
  },
  after: {
    ...onAny([CmdCode.TravelMerchantGiftBuy], showAnswerReward),
    [CmdCode.TravelMerchantGiftBuyBc]: ({ gift }) => gift && showAnswerReward(gift),
    [NotifyName.Open_LimitCaravanView]: () => whenOnStreet(showLimitCaravanGift, 'LimitCaravanView'),
  },
  plug() {
    MainCityIconCustomChecker.add({ [eOpenRefId.limitCaravan]: TravelMerchantProxy.re.hasLimitCaravanGift });
  },
};
