import { ViewMgr } from '#framework/view/ViewMgr';
import { kitHooks } from '#kit/hooks';
import type { Feature } from '#platform/Feature';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { CmdCode } from '#protocol/codes';
import { ADProxy } from './ADProxy';

/** Rewarded videos: advertisements that players watch for a reward. */
export const adFeature: Feature = {
  proxies: [ADProxy],
  login: { [CmdCode.AdRewardInfo]: { send: () => ADProxy.re.requestADInfo() } },
  plug() {
    kitHooks.hasFilms = () => SdkPlatform.instance.isOpenAD();
    kitHooks.watchAd = async () => !SdkPlatform.instance.isOpenAD() || ADProxy.re.watchAD2();
    kitHooks.buySelectAd = (ways) => ViewMgr.it.push('CommonBuySelectAdDialog', ways);
  },
};
