import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { ActivityRankProxy } from './ActivityRankProxy';
import { RPForwardRankCtrl } from './badges';

/** Cross-server spending contest, where other items count each day, with a prize wheel and packs. */
export const activityRankFeature: Feature = {
  proxies: [ActivityRankProxy],
  ways: { [eOpenRefId.ForwardRank]: 'ActivityRankMain' },
  badges: [RPForwardRankCtrl],
};
