import { ServerBadge } from '#data/redpoint/ServerBadge';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { CmdRedPointType } from '#protocol/net';
import { GlazedPagodaProxy } from './GlazedPagodaProxy';

const glazedPagodaCtrl = new ServerBadge(eOpenRefId.GlazedPagoda, CmdRedPointType.GlazedPagodaRed);

export const glazedPagodaFeature: Feature = {
  proxies: [GlazedPagodaProxy],
  ways: { [eOpenRefId.GlazedPagoda]: 'GlazedPagodaView' },
  badges: [glazedPagodaCtrl],
};
