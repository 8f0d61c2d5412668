import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { on } from '#framework/facade/Bodies';
import { kitHooks } from '#kit/hooks';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import type { CmdItemVO } from '#protocol/net';
import { MainCityIconCustomChecker } from '../mainCity/MainCityIconCustomChecker';
import { dyLimitBuyGiftCtrl } from './badges';
import { DyLimitBuyGiftProxy } from './DyLimitBuyGiftProxy';

const { dyLimitBuyGift } = eOpenRefId;
const { LimitBuyGiftActivityBuy, LimitBuyGiftActivityBuyBc, LimitBuyGiftActivityDayReward } = CmdCode;

/** What comes day by day brings nothing at its purchase. */
function show(answer: { readonly reward: readonly CmdItemVO[] }): void {
  if (answer.reward.length > 0) showAnswerReward(answer);
}

export const limitBuyGiftFeature: Feature = {
  proxies: [DyLimitBuyGiftProxy],
  ways: { [dyLimitBuyGift]: () => kitHooks.showRecharge(dyLimitBuyGift) },
  badges: [dyLimitBuyGiftCtrl],
  after: on([LimitBuyGiftActivityBuy, LimitBuyGiftActivityBuyBc, LimitBuyGiftActivityDayReward], show),
  plug() {
    MainCityIconCustomChecker.add({ [dyLimitBuyGift]: () => !!DyLimitBuyGiftProxy.re.findFirstOpenActivity() });
  },
};
