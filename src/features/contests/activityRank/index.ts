import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { ActivityRankProxy } from './ActivityRankProxy';
import { RPForwardRankCtrl } from './badges';

export const activityRankFeature: Feature = {
  proxies: [ActivityRankProxy],
  ways: { [eOpenRefId.ForwardRank]: 'ActivityRankMain' },
  badges: [RPForwardRankCtrl],
};
