import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { kitHooks } from '#kit/hooks';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { dyLimitBuyGiftCtrl } from './badges';
import { DyLimitBuyGiftProxy } from './DyLimitBuyGiftProxy';

const { dyLimitBuyGift } = eOpenRefId;

/** Packs with a purchase limit. Some pay their reward on several days. */
export const limitBuyGiftFeature: Feature = {
  proxies: [DyLimitBuyGiftProxy],
  ways: { [dyLimitBuyGift]: () => kitHooks.showRecharge(dyLimitBuyGift) },
  badges: [dyLimitBuyGiftCtrl],
  after: { [CmdCode.LimitBuyGiftActivityBuyBc]: showAnswerReward },
  plug() {
    MainCityIconCustomChecker.add({ [dyLimitBuyGift]: () => !!DyLimitBuyGiftProxy.re.findFirstOpenActivity() });
  },
};
