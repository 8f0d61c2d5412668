import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { MainCityIconCustomChecker } from '../mainCity/MainCityIconCustomChecker';
import { RPStochasticRechargeCtrl } from './badges';
import { StochasticRechargeProxy } from './StochasticRechargeProxy';

export const randomGiftFeature: Feature = {
  proxies: [StochasticRechargeProxy],
  ways: { [eOpenRefId.StochasticRecharge]: 'StochasticRechargeMain' },
  badges: [RPStochasticRechargeCtrl],
  after: { [CmdCode.StochasticRechargeReward]: showAnswerReward },
  plug() {
    MainCityIconCustomChecker.add({ [eOpenRefId.StochasticRecharge]: () => StochasticRechargeProxy.re.isRunning });
  },
};
