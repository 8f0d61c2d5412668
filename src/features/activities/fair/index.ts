import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { onAny } from '#framework/facade/EventMap';
import { kitHooks } from '#kit/hooks';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { cyclicityActivityCtrl } from './badges';
import { CyclicityActivityProxy } from './CyclicityActivityProxy';
import { FAIR_TOKEN } from './CyclicityRules';

/** Seven-day fair with sign-in rewards, tasks, a shop, a lottery, and goods in exchange for tokens. */
export const fairFeature: Feature = {
  proxies: [CyclicityActivityProxy],
  ways: { [eOpenRefId.CyclicityActivity]: 'CyclicityMainView' },
  badges: [cyclicityActivityCtrl],
  after: {
    ...onAny([CmdCode.CyclicityActivityBuyBc, CmdCode.CyclicityActivityTakeInvestmentBuyBc], showAnswerReward),
    ACTIVITY_REMOVE: ({ activityType }) => {
      if (activityType === CmdEnumActivityType.CyclicityActivity) CyclicityActivityProxy.re.forgetCalls();
    },
  },
  plug() {
    kitHooks.newItems.set(FAIR_TOKEN, {
      isNew: () => !CyclicityActivityProxy.re.info?.itemRed,
      see() {
        CyclicityActivityProxy.re.records.keep(undefined, { itemRed: true });
      },
    });
  },
};
