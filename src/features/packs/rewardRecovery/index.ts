import { ItemUtils } from '#data/item/ItemUtils';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { showReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { rewardRecoveryCtrl } from './badges';
import { RewardRecoveryProxy } from './RewardRecoveryProxy';

/**
 * Updates the icons in the main city, because this feature's icon is only visible while the player can claim missed
 * rewards.
 */
const updateIcon = (): void => AppFacade.it.eventAll(NotifyName.MAIN_CITY_UPDATE_ICON);

/** Rewards of up to three missed days, which players can claim when they return. */
export const rewardRecoveryFeature: Feature = {
  proxies: [RewardRecoveryProxy],
  ways: { [eOpenRefId.rewardRecovery]: 'RewardRecoveryDialog' },
  badges: [rewardRecoveryCtrl],
  login: { [CmdCode.RetrieveInfo]: { send: () => RewardRecoveryProxy.re.sendRewardRecoveryInfo() } },
  after: {
    [CmdCode.RetrieveInfo]: updateIcon,
    [CmdCode.RetrieveGet]({ rewards }) {
      if (rewards.length > 0) showReward(ItemUtils.server2itemList(rewards));
      updateIcon();
    },
  },
  plug() {
    MainCityIconCustomChecker.add({ [eOpenRefId.rewardRecovery]: () => RewardRecoveryProxy.re.hasRedPoint });
  },
};
