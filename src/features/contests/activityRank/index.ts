import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { ActivityRankProxy } from './ActivityRankProxy';
import { RPForwardRankCtrl } from './badges';

/** Cross-server spending contest with a prize wheel and packs. The items that earn score change each day. */
export const activityRankFeature: Feature = {
  proxies: [ActivityRankProxy],
  ways: { [eOpenRefId.ForwardRank]: 'ActivityRankMain' },
  badges: [RPForwardRankCtrl],
};
