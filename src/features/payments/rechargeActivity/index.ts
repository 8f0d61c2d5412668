import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { onAny } from '#framework/facade/EventMap';
import { kitHooks } from '#kit/hooks';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { dyRechargeActivityCtrl } from './badges';
import { DyRechargeActivityProxy } from './DyRechargeActivityProxy';

const { dyRechargeActivity, DyDailyRecharge, DySignInRecharge, DyAccRecharge } = eOpenRefId;

/** Activities that reward payments: by daily or total amount, or for paying on consecutive days. */
export const rechargeActivityFeature: Feature = {
  proxies: [DyRechargeActivityProxy],
  ways: {
    [dyRechargeActivity]: () => kitHooks.showRecharge(dyRechargeActivity),
    [DyDailyRecharge]: dyRechargeActivity,
    [DySignInRecharge]: dyRechargeActivity,
    [DyAccRecharge]: dyRechargeActivity,
  },
  badges: [dyRechargeActivityCtrl],
  after: onAny([CmdCode.DailyRechargeReward, CmdCode.AccRechargeReward, CmdCode.SignInCountReward], showAnswerReward),
  plug() {
    MainCityIconCustomChecker.add({ [dyRechargeActivity]: () => !!DyRechargeActivityProxy.re.findFirstOpenActivity() });
  },
};
