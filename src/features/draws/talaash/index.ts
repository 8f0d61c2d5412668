import { ServerBadge } from '#data/redpoint/ServerBadge';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { CmdRedPointType } from '#protocol/net';
import { TalaashProxy } from './TalaashProxy';

const petActivityCtrl = new ServerBadge(eOpenRefId.Talaash, CmdRedPointType.petActivity);

export const talaashFeature: Feature = {
  proxies: [TalaashProxy],
  ways: { [eOpenRefId.Talaash]: 'TalaashView' },
  badges: [petActivityCtrl],
};
