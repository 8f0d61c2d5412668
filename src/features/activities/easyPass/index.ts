import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { easyPassCtrl } from './badges';
import { EasyPassProxy } from './EasyPassProxy';

/** Season pass: tasks raise the pass level, and each level brings a reward, or two with the paid pass. */
export const easyPassFeature: Feature = {
  proxies: [EasyPassProxy],
  ways: { [eOpenRefId.easyPass]: () => ViewMgr.it.push('EasyPassView', []) },
  badges: [easyPassCtrl],
  after: { [CmdCode.DynamicEasyPassBuyBc]: showAnswerReward },
  plug() {
    MainCityIconCustomChecker.add({ [eOpenRefId.easyPass]: () => EasyPassProxy.re.info !== null });
  },
};
