import { ServerBadge } from '#data/redpoint/ServerBadge';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { CmdRedPointType } from '#protocol/net';
import { PuckyProxy } from './PuckyProxy';

const puckyCtrl = new ServerBadge(eOpenRefId.Pucky, CmdRedPointType.PuckyRed);

/** Mystery boxes with hidden rewards: one is free each day, and payments bring more. */
export const puckyFeature: Feature = {
  proxies: [PuckyProxy],
  ways: { [eOpenRefId.Pucky]: 'PuckyView' },
  badges: [puckyCtrl],
};
