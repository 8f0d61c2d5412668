import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { rpSelectShopCtrl } from './badges';
import { SelectShopProxy } from './SelectShopProxy';

/** Shop for packs whose items the player selects. */
export const selectShopFeature: Feature = {
  proxies: [SelectShopProxy],
  ways: { [eOpenRefId.SelectShop]: 'SelectShopView' },
  badges: [rpSelectShopCtrl],
  after: { [CmdCode.SelectShopBuyBc]: showAnswerReward },
  plug() {
    MainCityIconCustomChecker.add({ [eOpenRefId.SelectShop]: () => SelectShopProxy.re.isRunning });
  },
};
