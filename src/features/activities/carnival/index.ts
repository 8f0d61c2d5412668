import { ServerBadge } from '#data/redpoint/ServerBadge';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { CmdRedPointType } from '#protocol/net';
import { SevenHappyProxy } from './SevenHappyProxy';

/** Seven-day carnival with tasks, packs, rewards for payments, and goods in exchange for tokens. */
export const carnivalFeature: Feature = {
  proxies: [SevenHappyProxy],
  ways: { [eOpenRefId.sevenHappy]: 'SevenHappyDialog' },
  badges: [new ServerBadge(eOpenRefId.sevenHappy, CmdRedPointType.SevenHappyRed)],
};
