import { ServerBadge } from '#data/redpoint/ServerBadge';
import { openKeySource } from '#features/activities/activity/openKeySource';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { CmdRedPointType } from '#protocol/net';
import { TalaashProxy } from './TalaashProxy';

const petActivityCtrl = new ServerBadge(eOpenRefId.Talaash, CmdRedPointType.petActivity);

const [TASKS, GIFTS] = [51011, 51012];

/** Pet board: the player opens cards with keys, and gets a bonus for each full row and column. */
export const talaashFeature: Feature = {
  proxies: [TalaashProxy],
  ways: {
    [eOpenRefId.Talaash]: 'TalaashView',
    [TASKS]: () => openKeySource(TalaashProxy.re.records, 'TalaashTaskView'),
    [GIFTS]: () => openKeySource(TalaashProxy.re.records, 'TalaashPackView'),
  },
  badges: [petActivityCtrl],
};
