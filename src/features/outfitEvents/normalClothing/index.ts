import { iconActivities } from '#features/town/mainCity/icons';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { normalClothingCtrl } from './badges';
import { NormalClothingProxy } from './NormalClothingProxy';

const { NormalClothing } = eOpenRefId;

/** Outfit events that offer an outfit piece by piece for tokens, with tasks, a shop and a ranking. */
export const normalClothingFeature: Feature = {
  proxies: [NormalClothingProxy],
  ways: { [NormalClothing]: ({ activityId }) => ViewMgr.it.push('NormalClothingMainView', activityId) },
  badges: [normalClothingCtrl],
  after: { [CmdCode.NormalClothingDirectBuyBc]: showAnswerReward },
  plug() {
    iconActivities.set(NormalClothing, () => NormalClothingProxy.re.records.ids);
  },
};
