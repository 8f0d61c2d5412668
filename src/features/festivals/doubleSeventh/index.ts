import { ServerBadge } from '#data/redpoint/ServerBadge';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Feature } from '#platform/Feature';
import { CmdRedPointType } from '#protocol/net';
import { DoubleSeventhFestivalProxy } from './DoubleSeventhFestivalProxy';

export const doubleSeventhFestivalCtrl = new ServerBadge(
  eOpenRefId.DOUBLE_SEVENTH_FESTIVAL,
  CmdRedPointType.DyDoubleSeventhFestival,
);

/** Double Seventh Festival, with gifts for logins, payments and tasks. */
export const doubleSeventhFeature: Feature = {
  proxies: [DoubleSeventhFestivalProxy],
  ways: { [eOpenRefId.DOUBLE_SEVENTH_FESTIVAL]: 'DoubleSeventhFestivalMainView' },
  badges: [doubleSeventhFestivalCtrl],
};
