import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { on } from '#framework/facade/Bodies';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { MainCityIconCustomChecker } from '../mainCity/MainCityIconCustomChecker';
import { easyPassCtrl } from './badges';
import { EasyPassProxy } from './EasyPassProxy';

const { DynamicEasyPassTakeLevelReward, DynamicEasyPassBuyLevel, DynamicEasyPassExchange, DynamicEasyPassBuyBc } =
  CmdCode;

export const easyPassFeature: Feature = {
  proxies: [EasyPassProxy],
  ways: { [eOpenRefId.easyPass]: () => ViewMgr.it.push('EasyPassView', []) },
  badges: [easyPassCtrl],
  after: on(
    [DynamicEasyPassTakeLevelReward, DynamicEasyPassBuyLevel, DynamicEasyPassExchange, DynamicEasyPassBuyBc],
    showAnswerReward,
  ),
  plug() {
    MainCityIconCustomChecker.add({ [eOpenRefId.easyPass]: () => EasyPassProxy.re.info !== null });
  },
};
