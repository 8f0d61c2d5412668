import { iconActivities } from '#features/town/mainCity/icons';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import type { NavigationRequest } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { DirectBuyProxy } from './DirectBuyProxy';

/** Pack type by game feature. Each of these features has its own icon in the main city. */
const PACK_TYPES = { [eOpenRefId.DirectBuy]: 1, [eOpenRefId.DirectBuy1]: 2 } as const;

const packOpener =
  (type: number) =>
  ({ activityId = DirectBuyProxy.re.getActivityId(type) ?? '' }: NavigationRequest): void => {
    if (activityId) ViewMgr.it.push('DirectBuyView', activityId);
    else gameHooks.showTips(Language.t23);
  };

/** Activities that each sell one pack for real money, with a daily limit. */
export const directBuyFeature: Feature = {
  proxies: [DirectBuyProxy],
  ways: { [eOpenRefId.DirectBuy]: packOpener(1), [eOpenRefId.DirectBuy1]: packOpener(2) },
  after: { [CmdCode.HorsePetInfoBuyBc]: showAnswerReward },
  plug() {
    for (const [fnId, type] of Object.entries(PACK_TYPES)) {
      MainCityIconCustomChecker.add({ [fnId]: () => DirectBuyProxy.re.isOpen(type) });
      iconActivities.set(Number(fnId), () => [DirectBuyProxy.re.getActivityId(type) ?? ''].filter(Boolean));
    }
  },
};
