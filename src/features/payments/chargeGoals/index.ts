import { ServerBadge } from '#data/redpoint/ServerBadge';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import type { Feature } from '#platform/Feature';
import { whenOnStreet } from '#platform/notice/whenOnStreet';
import { CmdEnumActivityType, CmdRedPointType } from '#protocol/net';
import { RPDiamondConsumeCtrl } from './badges';
import { DiamondConsumeProxy } from './DiamondConsumeProxy';
import { DyCumulativeChargeProxy } from './DyCumulativeChargeProxy';

/**
 * Opens the view with the rewards for spending diamonds. Called when the activity begins or operators change it during
 * the player's session.
 */
function showSpendingGoals(): void {
  const runs = DynamicActivityProxy.re.activityIsOpenAndGoingByType(CmdEnumActivityType.DiamondConsume);
  if (runs && OpenMgr.checkOpenId(eOpenRefId.DiamondConsume))
    GetWayMgr.it.pushMediatorOfIdWithoutArgs(eGetWayType.DiamondConsume);
}

/** Activities that reward the total of a player's payments, or of spent diamonds. */
export const chargeGoalsFeature: Feature = {
  proxies: [DyCumulativeChargeProxy, DiamondConsumeProxy],
  ways: {
    [eOpenRefId.DyCumulativeCharge]: 'DyCumulativeChargeView',
    [eOpenRefId.DiamondConsume]: 'DiamondConsumeMain',
  },
  badges: [new ServerBadge(eOpenRefId.DyCumulativeCharge, CmdRedPointType.DyCumulativeChargeRed), RPDiamondConsumeCtrl],
  after: {
    ACTIVITY_ADD_UPDATE: ({ activityType }) => {
      if (activityType === CmdEnumActivityType.DiamondConsume) whenOnStreet(showSpendingGoals, 'DiamondConsumeMain');
    },
  },
};
