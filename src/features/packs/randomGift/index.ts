import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { RPStochasticRechargeCtrl } from './badges';
import { StochasticRechargeProxy } from './StochasticRechargeProxy';

/** Gift for the first payment of each day. Despite the name, the gifts aren't random. */
export const randomGiftFeature: Feature = {
  proxies: [StochasticRechargeProxy],
  ways: { [eOpenRefId.StochasticRecharge]: 'StochasticRechargeMain' },
  badges: [RPStochasticRechargeCtrl],
  plug() {
    MainCityIconCustomChecker.add({ [eOpenRefId.StochasticRecharge]: () => StochasticRechargeProxy.re.isRunning });
  },
};
