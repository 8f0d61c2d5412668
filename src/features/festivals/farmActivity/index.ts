import { ServerBadge } from '#data/redpoint/ServerBadge';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eGetWayType } from '#framework/jump/eGetWayType';
import type { Feature } from '#platform/Feature';
import { CmdRedPointType } from '#protocol/net';
import { FarmActivityProxy } from './FarmActivityProxy';

/** Harvest contest, which ranks players by the number of farm plots that they harvest. */
export const farmActivityFeature: Feature = {
  proxies: [FarmActivityProxy],
  ways: {
    [eOpenRefId.farmActivity]: 'FarmActivityView',
    [eGetWayType.farmActivityTask]: 'FarmTaskDialog',
    [eGetWayType.farmActivityGift]: 'FarmRewardDialog',
  },
  badges: [new ServerBadge(eOpenRefId.farmActivity, CmdRedPointType.FarmActivityRed)],
};
