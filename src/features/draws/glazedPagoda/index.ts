import { ServerBadge } from '#data/redpoint/ServerBadge';
import { keyWay } from '#features/activities/activity/keyWay';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { CmdRedPointType } from '#protocol/net';
import { GlazedPagodaProxy } from './GlazedPagodaProxy';

const glazedPagodaCtrl = new ServerBadge(eOpenRefId.GlazedPagoda, CmdRedPointType.GlazedPagodaRed);

const [TASKS, GIFTS] = [50401, 50402];

export const glazedPagodaFeature: Feature = {
  proxies: [GlazedPagodaProxy],
  ways: {
    [eOpenRefId.GlazedPagoda]: 'GlazedPagodaView',
    [TASKS]: keyWay(() => GlazedPagodaProxy.re.records, 'GlazedPagodaTaskView'),
    [GIFTS]: keyWay(() => GlazedPagodaProxy.re.records, 'GlazedPagodaGiftView'),
  },
  badges: [glazedPagodaCtrl],
};
