import { ServerBadge } from '#data/redpoint/ServerBadge';
import { openKeySource } from '#features/activities/activity/openKeySource';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { CmdRedPointType } from '#protocol/net';
import { GlazedPagodaProxy } from './GlazedPagodaProxy';

const glazedPagodaCtrl = new ServerBadge(eOpenRefId.GlazedPagoda, CmdRedPointType.GlazedPagodaRed);

const [TASKS, GIFTS] = [50401, 50402];

/** Lottery in a pagoda. The next storey opens when all rewards of the current one are won. */
export const glazedPagodaFeature: Feature = {
  proxies: [GlazedPagodaProxy],
  ways: {
    [eOpenRefId.GlazedPagoda]: 'GlazedPagodaView',
    [TASKS]: () => openKeySource(GlazedPagodaProxy.re.records, 'GlazedPagodaTaskView'),
    [GIFTS]: () => openKeySource(GlazedPagodaProxy.re.records, 'GlazedPagodaGiftView'),
  },
  badges: [glazedPagodaCtrl],
};
