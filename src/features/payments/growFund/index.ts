import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { growFundCtrl } from './badges';
import { GrowFundProxy } from './GrowFundProxy';

const { DynamicGrowFundInfo, DynamicGrowFundBuyBc, DynamicGrowFundOnceReward } = CmdCode;

/** Growth funds: players buy a page of a fund, and get rewards for reaching its goals. */
export const growFundFeature: Feature = {
  proxies: [GrowFundProxy],
  ways: { [eOpenRefId.growFund]: 'GrowFundView' },
  badges: [growFundCtrl],
  after: {
    [DynamicGrowFundInfo]: () => AppFacade.it.eventAll(NotifyName.MAIN_CITY_UPDATE_ICON),
    ...onAny([DynamicGrowFundBuyBc, DynamicGrowFundOnceReward], showAnswerReward),
  },
  plug() {
    MainCityIconCustomChecker.add({ [eOpenRefId.growFund]: () => GrowFundProxy.re.getTypes().length > 0 });
  },
};
