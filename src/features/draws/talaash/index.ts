import { ServerBadge } from '#data/redpoint/ServerBadge';
import { openKeySource } from '#features/activities/activity/openKeySource';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { CmdRedPointType } from '#protocol/net';
import { TalaashProxy } from './TalaashProxy';

const petActivityCtrl = new ServerBadge(eOpenRefId.Talaash, CmdRedPointType.petActivity);

const [TASKS, GIFTS] = [51011, 51012];

export const talaashFeature: Feature = {
  proxies: [TalaashProxy],
  ways: {
    [eOpenRefId.Talaash]: 'TalaashView',
    [TASKS]: () => openKeySource(TalaashProxy.re.records, 'TalaashTaskView'),
    [GIFTS]: () => openKeySource(TalaashProxy.re.records, 'TalaashPackView'),
  },
  badges: [petActivityCtrl],
};
